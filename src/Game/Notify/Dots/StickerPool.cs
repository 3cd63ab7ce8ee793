using System.Numerics;
using Engine;

namespace Brix;

/// <summary>The badges of one template, shared by the whole game.</summary>
public sealed class StickerPool : BrixPool<BrixObject>
{
    private static readonly Dictionary<string, StickerPool> Pool = [];

    private StickerPool(AssetReference template) => Initialize(0, () =>
    {
        BrixObject badge = template.Instantiate(BrixPoolManager.Root).Get<BrixObject>()!;
        badge.SetPool(this);
        return badge;
    });

    public static StickerPool Get(AssetReference assetReference)
    {
        string key = assetReference.Key ?? "";
        return Pool.TryGetValue(key, out StickerPool? pool) ? pool : Pool[key] = new(assetReference);
    }

    /// <summary>
    /// A live badge under a rectangle. It is released with the pooled object that carries it, at the latest.
    /// </summary>
    public BrixObject Spawn(RectTransform? parent, Vector2 offset)
    {
        BrixObject badge = New();
        badge.SetParent(parent?.Object, worldPositionStays: false);
        badge.Object.Rect!.AnchoredPosition = offset;
        badge.Initialize();
        if (parent?.Object.GetUp<BrixObject>() is { } carrier)
        {
            carrier.onRelease.Add(badge.Release);
            // In its next life the badge stands elsewhere, and is not the carrier's to release.
            badge.BindReleased(_ => carrier.onRelease.Remove(badge.Release));
        }
        return badge;
    }

    public override void OnRelease(BrixObject entity)
    {
        // What is just being switched off must keep its children until that is through.
        if (entity.cacheGo?.Parent is { ActiveInHierarchy: true }) PutAway();
        else BehaviourManager.FixedOnceUpdate += PutAway;

        void PutAway()
        {
            entity.SetParent(BrixPoolManager.Root, worldPositionStays: false);
            base.OnRelease(entity);
        }
    }

    internal static void Reset() => Pool.Clear();
}
