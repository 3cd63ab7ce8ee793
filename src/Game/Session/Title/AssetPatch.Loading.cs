using Engine;

namespace Brix;

public sealed partial class AssetPatch
{
    private const float PicturesEnd = .1f, TablesEnd = .5f;

    /// <summary>
    /// Pictures, tables and start-up assets one after the other, each with its share of the progress.
    /// </summary>
    private IEnumerator<Wait?> Load()
    {
        AssetLoad<Environment>? place = firstEnvironment.HasKey ? firstEnvironment.Load<Environment>() : null;
        if (SpriteAtlasLoader.Instance is { } pictures)
            yield return new Wait.For(Run(pictures.LoadAtlasAsync(Share(0, PicturesEnd))));
        if (Assets.Instance is { } assets)
        {
            yield return new Wait.For(Run(assets.LoadDataAsync(Share(PicturesEnd, TablesEnd))));
            yield return new Wait.For(Run(assets.LoadAssetsAsync(Share(TablesEnd, 1))));
        }
        if (place is not null) yield return new Wait.Until(place);
        IsLoaded = true;
        onLoadComplete.Raise(place?.Result);
    }

    private Action<float> Share(float begin, float end) =>
        fraction => onLoadProgress.Raise(begin + (end - begin) * fraction);
}
