using Engine;

namespace Brix;

public sealed partial class ResourcesSpawn
{
    /// <summary>One template and its instances.</summary>
    public sealed class Item
    {
        [Flags]
        public enum Option
        {
            /// <summary>One instance at a time; with it the template goes too.</summary>
            Single = 65536,
            Custom = 268435456,
        }

        private readonly List<BrixObject> gos = new(1);
        private AssetLoad<SceneObject>? origin;
        private int releases;

        public string path { get; init; } = "";
        public SceneObject? parent { get; init; }
        public Option option { get; init; }
        public SceneEvent<SceneObject> onSpawned { get; } = new();

        private bool IsSingle => (option & Option.Single) != 0;

        public void Spawn()
        {
            if (origin is null) Load();
            else if (!IsSingle) Instantiate(origin.Wait());
        }

        /// <summary>Destroys the instances and forgets the template.</summary>
        public void Release()
        {
            if (BehaviourManager.ApplicationQuit) return;
            releases++;
            for (int i = gos.Count - 1; i >= 0; i--) gos[i].cacheGo?.Destroy();
            gos.Clear();
            origin?.Release();
            origin = null;
        }

        private void Load()
        {
            AssetLoad<SceneObject> load =
                new AssetReference(StringExtention.AssetPath2ResourcePath(path)).Load<SceneObject>();
            if (load.Done) Complete(load);
            else BehaviourManager.AddCoroutine(WaitFor(load, releases));
        }

        private IEnumerator<Wait?> WaitFor(AssetLoad<SceneObject> load, int asked)
        {
            yield return new Wait.Until(load);
            // Nobody waits for it any more when the item was released since.
            if (asked == releases) Complete(load);
            else load.Release();
        }

        private void Complete(AssetLoad<SceneObject> load)
        {
            if (load.Result is not { } template) return;
            origin?.Release();
            origin = load;
            Instantiate(template);
        }

        private void Instantiate(SceneObject template)
        {
            SceneObject made = template.Clone(parent);
            if (made.Get<BrixObject>() is { } target)
            {
                gos.Add(target);
                target.onReleased += ReleaseObject;
            }
            onSpawned.Raise(made);
        }

        private void ReleaseObject(BrixObject released)
        {
            if (IsSingle) Release();
            else gos.Remove(released);
        }
    }
}
