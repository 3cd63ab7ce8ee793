using Engine;

namespace Brix;

/// <summary>
/// Shows what a camera sees as a picture one can see through, for the interface: drawn over black and over white,
/// what differs between the two is transparent.
/// </summary>
public class TransparentCapture : Component
{
    private static readonly int _WhiteTex = ShaderValues.Id("_WhiteTex");

    private RenderTarget? m_RenderTexture;
    private Material? material;

    /// <summary>Where the picture goes; without one the component makes its own, as large as the window.</summary>
    public RenderTarget? renderTexture { get; set; }

    /// <summary>Takes the picture over black, and the one over white as "_WhiteTex".</summary>
    public Shader? shader { get; set; }

    /// <summary>Draws only for this; the one on the same object when none is set.</summary>
    public Camera? cam { get; set; }

    /// <summary>Raised once a frame with the picture.</summary>
    public SceneEvent<Texture> onCaptured { get; } = new();

    public RenderTarget? RenderTexture => renderTexture is { Disposed: false } ? renderTexture : m_RenderTexture;

    protected override void OnCreated()
    {
        cam ??= Object.Get<Camera>()
            ?? throw new InvalidOperationException($"{this} has no camera. Set cam, or add one to its object.");
        cam.Enabled = false;
        material = new(shader ?? Shader.Find("Hidden/TransparentCapture")) { Blend = Blend.None };
        if (renderTexture is null) m_RenderTexture = new(Screen.Width, Screen.Height, "transparent capture");
    }

    protected override void OnEnabled() => CameraEvent.AddEvent(Capture, -1);
    protected override void OnDisabled() => CameraEvent.RemoveEvent(Capture);

    protected override void OnDestroyed()
    {
        m_RenderTexture?.Dispose();
        m_RenderTexture = null;
        material = null;
    }

    private void Capture(Camera beginning)
    {
        if (beginning != Cache.MainCamera || !cam.Alive() || RenderTexture is not { Disposed: false } output) return;
        RenderTarget black = RenderTarget.Borrow(output.Width, output.Height),
            white = RenderTarget.Borrow(output.Width, output.Height);
        try
        {
            cam.Clear = ClearMode.Color;
            Render(black, Color.Black);
            Render(white, Color.White);
            material!.Set(_WhiteTex, white);
            Graphics.Copy(black, output, material);
        }
        finally
        {
            cam.Target = null;
            RenderTarget.Return(black);
            RenderTarget.Return(white);
        }
        onCaptured.Raise(output);
    }

    private void Render(RenderTarget target, Color background)
    {
        cam!.Target = target;
        cam.Background = background;
        cam.RenderNow();
    }
}
