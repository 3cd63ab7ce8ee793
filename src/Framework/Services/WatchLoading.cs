using Engine;

namespace Brix;

/// <summary>The picture shown while the game waits for something outside it. It survives scene loads.</summary>
public sealed class WatchLoading : Component
{
    public static WatchLoading? Instance { get; private set; }

    public required SceneObject image { get; init; }

    public static void Show() => Instance?.ShowImage(true);
    public static void Hide() => Instance?.ShowImage(false);

    public void ShowImage(bool show) => image.Active = show;

    protected override void OnCreated()
    {
        Instance = this;
        Scenes.KeepAcrossScenes(Object.Root);
        ShowImage(false);
    }

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    internal static void Reset() => Instance = null;
}
