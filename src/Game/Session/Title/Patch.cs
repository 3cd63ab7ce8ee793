using System.Globalization;
using Engine;

namespace Brix;

/// <summary>Turns the progress of a download into the texts beside its bar.</summary>
public sealed class Patch : Component
{
    private string format = "";

    public required AssetPatch assetPatch { get; init; }

    /// <summary>Where a format is found whose {0} is the percentage.</summary>
    public DataReference text { get; set; }

    public SceneEvent<float> onProgress { get; } = new();
    public SceneEvent<string> onText { get; } = new();
    public SceneEvent<string> onDownload { get; } = new();

    public void Progress(float fraction)
    {
        onText.Raise(string.Format(CultureInfo.InvariantCulture, format, (int)(fraction * 100)));
        onDownload.Raise(string.Create(CultureInfo.InvariantCulture,
            $"{assetPatch.ToMB(fraction):0.0}MB / {assetPatch.ToMB(1):0.0}MB"));
        onProgress.Raise(fraction);
    }

    protected override void OnStarted()
    {
        format = text.Get("");
        Progress(0);
    }
}
