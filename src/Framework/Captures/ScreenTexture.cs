using Engine;

namespace Brix;

/// <summary>Takes a picture of the whole window when asked, interface included.</summary>
public class ScreenTexture : Component
{
    private RenderTarget? screenshot;
    private Routine? capture;

    /// <summary>
    /// Raised with the picture at the end of the frame. It is this component's until <see cref="Clear"/>.
    /// </summary>
    public SceneEvent<Texture> onCaptured { get; } = new();

    public void Capture()
    {
        if (BehaviourManager.ApplicationQuit) return;
        Clear();
        capture = BehaviourManager.AddCoroutine(Take());
    }

    public void Clear()
    {
        Cache.ReleaseScreenshot(ref screenshot);
        BehaviourManager.RemoveCoroutine(capture);
        capture = null;
    }

    protected override void OnDestroyed() => Clear();

    private IEnumerator<Wait?> Take()
    {
        yield return Wait.EndOfFrame;
        capture = null;
        screenshot = Cache.TemporaryScreenshot(Screen.Width, Screen.Height);
        Graphics.CopyScreen(screenshot);
        onCaptured.Raise(screenshot);
    }
}
