namespace Engine;

/// <summary>Holds the asset that an object was made from, for as long as the object lives.</summary>
internal sealed class AssetInstance : Component
{
    public AssetLoad<SceneObject>? Load { get; set; }

    protected override void OnDestroyed() => Load?.Release();
}
