/*
 * Keeps track of the instances made from one asset, free or handed out, so that they can be
 * counted and destroyed together. The base pool gets new instances from Make, and a released one
 * comes back through OnRelease to wait below Root. BrixPoolManager drops a pool only when refCount
 * is 0, and takes it out of its own tables before it calls Dispose.
 */
using Engine;

namespace Brix;

public sealed partial class BrixPoolManager
{
    /// <summary>The instances of one asset.</summary>
    public sealed class ManagerObjectPool : BrixPool<BrixObject>, IDisposable
    {
        private readonly List<BrixObject> instances = [];
        private readonly AssetReference reference;

        /// <summary>
        /// Null until BrixPoolManager first lists the pool; each later use moves this same node to
        /// the end of SpawnPool.
        /// </summary>
        internal LinkedListNode<string>? linkedNode;

        internal ManagerObjectPool(AssetReference reference)
        {
            this.reference = reference;
            Initialize(0, Make);
        }

        /// <summary>How many are handed out. One that was destroyed with its scene no longer counts.</summary>
        public int refCount => instances.Count(i => i.Alive && i.onReleased is not null);

        public override void OnRelease(BrixObject entity)
        {
            entity.SetParent(Root, true);
            base.OnRelease(entity);
        }

        /// <summary>Destroys all instances; the asset is dropped with the last of them.</summary>
        public void Dispose()
        {
            foreach (BrixObject instance in instances)
            {
                if (!instance.Alive) continue;
                if (instance.Initialized) instance.Release();
                instance.Object.Destroy();
            }
            instances.Clear();
        }

        private BrixObject Make()
        {
            SceneObject made = reference.Instantiate(Root);
            if (made.Get<BrixObject>() is not { } instance)
            {
                made.DestroyNow();
                throw new InvalidOperationException(
                    $"\"{reference}\" can't be pooled: its template carries no BrixObject. "
                    + "Add one to the template's root.");
            }
            instance.SetPool(this);
            // Forgets instances that were destroyed elsewhere, or the list would grow with every
            // scene that takes some along.
            instances.RemoveAll(i => !i.Alive);
            instances.Add(instance);
            return instance;
        }
    }
}
