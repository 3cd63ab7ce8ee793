using System.Globalization;
using Engine;

namespace Brix.Q5;

/// <summary>
/// The window that saves power: no field is drawn, nothing sounds, and a picture is made only when time or stage have
/// changed. The battle goes on underneath, until any key or click wakes the game.
/// </summary>
public sealed class SleepMode : Component
{
    private const int FrameRate = 30;
    private const float SlideBack = 5, PictureEvery = 600, Settling = .3f;

    private int ChapterIndex = -1, StageIndex = -1, minute = -1, frameRateBefore;
    private double stirred;
    private Camera? camera;
    private InputField? writing;
    private Routine? sliding;

    public required Label TimeText { get; init; }
    public required Label StageText { get; init; }
    public required Slider UnLockSlider { get; init; }

    /// <summary>Where the format is found that takes chapter, stage and the chapter's name.</summary>
    public DataReference StageString { get; set; }

    public SceneEvent onRelease { get; } = new();

    public void SleepModeSlider(float value)
    {
        if (value >= 1) onRelease.Raise();
        else sliding ??= Run(Slide());
    }

    protected override void OnEnabled()
    {
        // The key that wakes the game is no letter, and sends no line.
        writing = EventSystem.Current?.Focus as InputField;
        EventSystem.Current?.Focus = null;
        camera = Cache.MainCamera;
        Switch(awake: false);
        if (FramePerSeconds.Instance is { } frames)
        {
            frameRateBefore = frames.TargetFrameRate;
            frames.TargetFrameRate = FrameRate;
        }
        stirred = Clock.RealTime;
        Refresh(0);
        BehaviourManager.AddEvent(BehaviourManager.Mode.Frame, Refresh);
    }

    // Late in the frame, and only when all is let go: the press must not reach what lies below.
    protected override void OnLateFrame(float delta)
    {
        bool clicked = Input.Up && UnLockSlider.Value == 0;
        // Alt is let go when he leaves for another window, and shall wake nothing.
        bool typed = Input.Events.Any(press => press is { Kind: InputKind.KeyUp, Key: not Key.None });
        if (clicked || typed) onRelease.Raise();
    }

    protected override void OnDisabled()
    {
        Switch(awake: true);
        if (writing.OrNull() is { } field) EventSystem.Current?.Focus = field;
        if (!BehaviourManager.ApplicationQuit) Setup.Instance?.Music?.Source.Play();
        FramePerSeconds.Instance?.TargetFrameRate = frameRateBefore;
        BehaviourManager.RemoveEvent(BehaviourManager.Mode.Frame, Refresh);
        SceneLoop.Current.PictureInterval = 0;
        sliding = null;
    }

    private void Switch(bool awake)
    {
        camera.OrNull()?.Enabled = awake;
        Options.Instance?.MusicSource?.Enabled = awake;
        Options.Instance?.SoundSource?.Enabled = awake;
        CameraPulse.DisableShake = !awake;
    }

    private void Refresh(float delta)
    {
        if (Input.Held || Input.Events.Count > 0 || UnLockSlider.Value > 0) stirred = Clock.RealTime;
        SceneLoop.Current.PictureInterval = Clock.RealTime - stirred > Settling ? PictureEvery : 0;
        ShowStage();
        ShowTime();
        if (!Input.BackReleased || !HitTest.IsOnTop(Object)) return;
        Input.TakeBack();
        onRelease.Raise();
    }

    private void ShowStage()
    {
        if ((Player.ChapterIndex, Player.StageIndex) == (ChapterIndex, StageIndex)) return;
        ChapterIndex = Player.ChapterIndex;
        StageIndex = Player.StageIndex;
        string name = DataReference.Parse($"Chapters/{ChapterIndex}/이름").Get("");
        StageText.Text = Words.Fill(StageString.Get(""), ChapterIndex + 1, StageIndex + 1, name);
        SceneLoop.Current.DrawNext();
    }

    private void ShowTime()
    {
        DateTimeOffset now = Server.BlackboardNet.Clock.GetLocalNow();
        int reached = (int)now.TimeOfDay.TotalMinutes;
        if (reached != minute)
        {
            minute = reached;
            TimeText.Text = now.ToString(@"HH\:mm", CultureInfo.InvariantCulture);
            SceneLoop.Current.DrawNext();
        }
    }

    /// <summary>The knob goes back once it is let go.</summary>
    private IEnumerator<Wait?> Slide()
    {
        do
        {
            yield return null;
            if (UnLockSlider.State != SelectState.Pressed) UnLockSlider.Value -= SlideBack * Clock.UnscaledDelta;
        }
        while (UnLockSlider.Value > 0);
        sliding = null;
    }
}
