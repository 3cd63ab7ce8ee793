using System.Numerics;
using Engine;

namespace Brix;

/// <summary>Throws the body of its object at a chance speed, and tells when it has come to rest.</summary>
public sealed class RigidbodyBehaviour : Component
{
    [Flags]
    public enum Option
    {
        /// <summary>The share of each axis is that of a point in a ball.</summary>
        RandomSphere = 1,
        /// <summary>All axes have the same share.</summary>
        RandomFixed = 2,
    }

    /// <summary>A range of speeds; a pivot turns it along.</summary>
    public readonly record struct Item(Option option, Vector3 min, Vector3 max, SceneObject? pivot = null)
    {
        /// <summary>How far each axis lies between its ends, from 0 to 1.</summary>
        public Vector3 RandomV
        {
            get
            {
                if ((option & Option.RandomSphere) != 0) return Vector3.Abs(SharedRandom.InsideUnitSphere);
                float share = Share;
                return (option & Option.RandomFixed) != 0 ? new(share) : new(share, Share, Share);
            }
        }

        internal Vector3 Velocity
        {
            get
            {
                Vector3 velocity = min + (max - min) * Vector3.Clamp(RandomV, Vector3.Zero, Vector3.One);
                return pivot.Alive() ? Vector3.TransformNormal(velocity, pivot.Transform.LocalToWorld) : velocity;
            }
        }

        private static float Share => SharedRandom.Range(0, 1);
    }

    private ThrownBody? body;
    private Routine? resting;

    public SceneEvent onSleepRigidbody { get; } = new();
    public List<Item> items { get; set; } = [];

    public void SetVelocity(int index)
    {
        Body.Velocity = items[index].Velocity;
        if (resting is null && onSleepRigidbody.HasBound && Run(WaitForRest()) is { Done: false } check)
            resting = check;
    }

    protected override void OnDisabled()
    {
        Stop(resting);
        resting = null;
    }

    private ThrownBody Body => body ??= Object.Get<ThrownBody>()
        ?? throw new InvalidOperationException($"{this} has no body to throw. Add a ThrownBody to its object first.");

    private IEnumerator<Wait?> WaitForRest()
    {
        while (!Body.Sleeping) yield return null;
        resting = null;
        onSleepRigidbody.Raise();
    }
}
