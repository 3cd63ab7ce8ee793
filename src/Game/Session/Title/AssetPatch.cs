using Engine;

namespace Brix;

/// <summary>
/// Brings the content up to date, then loads all that the game needs in memory. The loading happens once, whether the
/// content arrived or not; a failed download is tried again when the player says so.
/// </summary>
public sealed partial class AssetPatch : Component
{
    public const string Label = "patch";

    private const float Megabyte = 1 << 20;

    private float downloadPercent = -1;

    /// <summary>Where the content that is still to come lies; empty once it is there.</summary>
    public static string PatchUrl { get; set; } = "";

    /// <summary>Where the question is found whether to try again.</summary>
    public DataReference retryPatch { get; set; }

    /// <summary>How the game's first place looks; loaded beside all others.</summary>
    public AssetReference firstEnvironment { get; set; }

    public SceneEvent onAssetInitialzed { get; } = new();
    public SceneEvent<float> onPatchProgress { get; } = new();
    public SceneEvent onPatchEnd { get; } = new();
    public SceneEvent<float> onLoadProgress { get; } = new();

    /// <summary>With the look of the first place, if there is one.</summary>
    public SceneEvent<Environment?> onLoadComplete { get; } = new();

    /// <summary>From 0 to 1.</summary>
    public float DownloadPercent
    {
        get => Math.Clamp(downloadPercent, 0, 1);
        set
        {
            if (value == downloadPercent) return;
            downloadPercent = value;
            onPatchProgress.Raise(value);
        }
    }

    /// <summary>Bytes that were missing.</summary>
    public long DownloadSize { get; set; }
    public bool IsLoaded { get; private set; }

    public float ToMB(float fraction) => DownloadSize / Megabyte * fraction;

    public void RetryPatch() =>
        DialogWindow.Show(new("", retryPatch.Get(""), DialogFlag.Confirm) { onConfirm = () => Run(Patch()) });

    protected override void OnStarted() => Run(Steps());

    internal static void Reset() => PatchUrl = "";

    private IEnumerator<Wait?> Steps()
    {
        onAssetInitialzed.Raise();
        yield return new Wait.For(Run(Patch()));
        yield return new Wait.For(Run(Load()));
    }

    private IEnumerator<Wait?> Patch()
    {
        try
        {
            DownloadSize = Downloads.SizeOf(Label);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The size of the new content can't be found out: {fault.Message}");
            RetryPatch();
            yield break;
        }

        // One of size 0 runs as well: it may find that something was taken away.
        Download download = Downloads.Start(Label);
        while (!download.Done)
        {
            DownloadPercent = download.Fraction;
            yield return null;
        }
        download.Release();
        if (download.Failed)
        {
            Log.Warn($"The new content did not arrive: {download.Error}");
            RetryPatch();
        }
        else EndPatch();
    }

    private void EndPatch()
    {
        PatchUrl = "";
        onPatchProgress.Raise(1);
        DownloadPercent = 1;
        onPatchEnd.Raise();
    }
}
