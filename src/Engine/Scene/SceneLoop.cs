using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// Runs whole frames in one fixed order: posted work, fixed steps, starts and frame hooks, late hooks, layout, cameras,
/// end of frame. Time is handed in, so a test steps it by hand and as fast as it likes.
/// </summary>
public sealed partial class SceneLoop
{
    /// <summary>
    /// The longest real time that one frame makes up for; the rest is dropped, or a slow machine would never catch up.
    /// </summary>
    public const float LongestFrame = .25f;

    private readonly ConcurrentQueue<Action> posted = new();
    private bool late;
    private double lastPicture;

    private SceneLoop() { }

    public static SceneLoop Current { get; private set; } = new();

    /// <summary>
    /// Real seconds from one picture to the next, at least; the frames between run without being drawn.
    /// </summary>
    public float PictureInterval { get; set; }

    /// <summary>Whether the last frame made a picture.</summary>
    public bool Drawn { get; private set; } = true;

    /// <summary>Draws the next frame, however little time has passed since the last picture.</summary>
    public void DrawNext() => lastPicture = double.NegativeInfinity;

    /// <summary>Starts what would be started in the next frame, so that this one's picture shows it filled.</summary>
    public void StartNow() => Ticks.RunStarts();

    /// <summary>Hands work over from any thread; it runs at the start of the next frame.</summary>
    public void Post(Action work) => posted.Enqueue(work);

    public void Advance(float realSeconds)
    {
        if (!(realSeconds >= 0))
            throw new ArgumentOutOfRangeException(
                nameof(realSeconds), realSeconds, "Time does not run backwards: hand in 0 or more seconds.");
        Clock.BeginFrame(realSeconds, Played(realSeconds));
        Input.Advance();
        RunPosted();
        if (Clock.TimeScale == 0) Raise(Standstill);
        while (Clock.BeginStep()) Step(Clock.FixedStep);
        Clock.EndSteps();

        Ticks.RunStarts();
        Raise(FrameHook, Clock.Delta);
        Ticks.RunFrame(Clock.Delta);
        Routines.RunFrame();
        MotionPlayer.AdvanceAll(Clock.Delta, inSteps: false);

        Raise(LateHook, Clock.Delta);
        Ticks.RunLate(Clock.Delta);
        Graveyard.Empty();

        Raise(Layout);
        bool drawn = Drawn = !Screen.Minimised && Clock.RealTime - lastPicture >= PictureInterval;
        if (drawn)
        {
            lastPicture = Clock.RealTime;
            Graphics.BeginFrame();
            Camera.DrawAll();
            Raise(Draw);
        }
        Raise(EndOfFrame);
        Routines.RunEndOfFrame();
        if (drawn) Graphics.EndFrame();
        Graveyard.Empty();
    }

    /// <summary>
    /// Tells the components that the program went to the background or came back. No desktop reports that: a window
    /// plays on, and <c>SleepWatch</c> tells the server of the computer's sleep.
    /// </summary>
    public void Pause(bool paused) => Scenes.Announce(Component.Hook.Pause, paused);

    /// <summary>Whether the game asked for its end: whoever runs the loop then quits after the frame.</summary>
    public bool Ending { get; private set; }

    public void AskToEnd() => Ending = true;

    /// <summary>Announces the end of the program, then tears the scenes down.</summary>
    public void Quit()
    {
        if (Scenes.Quitting) return;
        Scenes.Quitting = true;
        Raise(Quitting);
        Scenes.Announce(Component.Hook.Quit);
        Scenes.Clear();
        // Screens have stored the last of them as they went.
        Preferences.Save();
    }

    internal static void Reset() => Current = new();

    private void Step(float step)
    {
        Crowd.Active.Step(step);
        Raise(StepHook, step);
        Ticks.RunStep(step);
        ThrownBody.MoveAll(step);
        MotionPlayer.AdvanceAll(step, inSteps: true);
        Routines.RunStep();
        Raise(StepEnd, step);
    }

    private void RunPosted()
    {
        for (int i = posted.Count; i > 0 && posted.TryDequeue(out Action? work); i--) Raise(work);
    }

    private float Played(float realSeconds)
    {
        float longest = MathF.Max(LongestFrame, Clock.FixedStep);
        bool late = realSeconds > longest;
        if (late && !this.late)
            Log.Warn($"The frame came {realSeconds:0.00} s after the last; the game goes on {longest:0.00} s later.");
        this.late = late;
        return late ? longest : realSeconds;
    }
}
