using System.Numerics;
using Engine;

namespace Brix;

public sealed partial class Sticker
{
    /// <summary>One slot: a kind of badge, and how often and how many of it may be placed.</summary>
    public sealed class Item
    {
        private readonly List<BrixObject> objects = [];
        private StickerPool? pool;
        private double lastStick;

        public AssetReference asset { get; init; }

        /// <summary>Where its badges stand, whatever the caller names.</summary>
        public RectTransform? parent { get; init; }

        public Vector2 offset { get; init; }

        /// <summary>Seconds of game time between two badges, at least.</summary>
        public float minTime { get; init; }

        /// <summary>So many badges at once, at most; 0 is no limit.</summary>
        public int limitCount { get; init; }

        public bool Exists => objects.Count > 0;

        public void Initialize() => pool ??= StickerPool.Get(asset);

        /// <summary>One more badge, unless it would be one too many or too early.</summary>
        public void Stick(RectTransform? parent)
        {
            if (limitCount > 0 && objects.Count >= limitCount || Clock.Time - lastStick < minTime) return;
            lastStick = Clock.Time;
            Initialize();
            BrixObject badge = pool!.Spawn(this.parent ?? parent, offset);
            objects.Add(badge);
            badge.BindReleased(OnReleased);
        }

        public void ReleaseAll()
        {
            for (int i = objects.Count - 1; i >= 0; i--) objects[i].Release();
            objects.Clear();
        }

        public void OnReleased(BrixObject badge) => objects.Remove(badge);
    }
}
