using System.Globalization;
using Engine;

namespace Brix;

/// <summary>
/// Hands the frame rate and the render scale to the engine, and reports how many frames a second really has.
/// </summary>
public sealed class FramePerSeconds : Component
{
    private int frameCount;
    private float time = 1;
    private bool started;

    public static FramePerSeconds? Instance { get; private set; }

    /// <summary>Raised once a second of game time with the number of frames, as text.</summary>
    public SceneEvent<string> onFps { get; } = new();

    public float RenderScale
    {
        get;
        set
        {
            if (value == field) return;
            field = value;
            if (started) Graphics.RenderScale = value;
        }
    }

    /// <summary>Reaches the engine only when it is changed after the start.</summary>
    public int TargetFrameRate
    {
        get;
        set
        {
            if (value == field) return;
            field = value;
            if (started) Clock.TargetFrameRate = value;
        }
    }

    protected override void OnCreated() => Instance = this;

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    protected override void OnStarted()
    {
        started = true;
        if (RenderScale > 0) Graphics.RenderScale = RenderScale;
    }

    protected override void OnLateFrame(float delta)
    {
        frameCount++;
        time -= delta;
        if (time > 0) return;
        time++;
        onFps.Raise(frameCount.ToString(CultureInfo.InvariantCulture));
        frameCount = 0;
    }
}
