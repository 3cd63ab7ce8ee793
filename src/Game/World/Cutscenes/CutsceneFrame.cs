using System.Numerics;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;
using static Brix.Widgets;

namespace Brix;

/// <summary>
/// The dark bars of cut-scene mode, in place of what stands around the fight.
/// It comes and goes behind the curtain; a tap goes on to the next line, and its button skips the scene.
/// </summary>
internal sealed class CutsceneFrame
{
    private const float Above = 150, BelowTall = 300;

    private readonly Scenario scenario;
    private readonly CameraRig rig;
    private readonly SceneObject part;
    private bool wanted, timelineShown;

    public CutsceneFrame(Scenario scenario, CameraRig rig, int order)
    {
        this.scenario = scenario;
        this.rig = rig;
        float edge = Look.Space.Edge;
        SceneObject foot = Box(Look.Color.Night0);
        part = Layers(
            Layers().Cover().Clickable(scenario.SkipTalk).Named("Next").InRuns().TakenByEnter(),
            Column(0,
                Box(Look.Color.Night0).Height(Above),
                Space(),
                foot.Shaped(_ => foot.Height(Below))).Cover(),
            Chip(
                Body("").Heavy().Unbroken().Saying("String/화면/버튼/건너뛰기"),
                Icon("next", 32)).Padded(new(34, 0, 20, 0)).Height(Look.Space.Touch)
                .Clickable(scenario.Skip).Named("Skip").Pin(1, 0, -edge, Above + edge).Fitted(height: false)
                .With(new BackKey()),
            Small("", Look.Color.TextOff).Unbroken().Saying("String/화면/글/누르면이어짐")
                .Pin(1, 1, -2 * edge, -2 * edge).Fitted())
            .InScene().Named("Frame").Hidden();
        Surface("Cutscene", order, part).Under(null);
        scenario.onCutscene.Bind(OnCutscene);
    }

    /// <summary>How high the lower bar is, where subtitles stand; a wide window has no height to give away.</summary>
    public static float Below => MainScreen.IsWide ? Above : BelowTall;

    public bool Shown => part.Active;

    /// <summary>The fight's part of the window between the bars, in pixels.</summary>
    public static Rect Between()
    {
        Vector2 window = new(Screen.Width, Screen.Height);
        Rect scene = Look.Reference.Fit.Scene(window);
        float scale = Look.Reference.Fit.Scale(window);
        return new(0, Below * scale, scene.Width * scale, (scene.Height - Above - Below) * scale);
    }

    private void OnCutscene(bool on)
    {
        wanted = on;
        FadeInOut curtain = FadeInOut.GetFade(Theatre.Curtain)!;
        // A curtain that somebody else has drawn is his to open.
        bool mine = !curtain.Object.Active;
        // A timeline is gone the moment it ends: what lay behind it must not be seen before the dark.
        curtain.FadeOut(() =>
        {
            Show(wanted || scenario.Cutscene);
            scenario.OnFadeInCutscene();
            timelineShown = ScenarioCommand.timeline is not null;
            if (mine) curtain.FadeIn();
        }, immediately: timelineShown);
    }

    private void Show(bool shown)
    {
        if (shown == Shown) return;
        part.Active = shown;
        if (shown)
        {
            // What the fight has left in the air is no part of the scene, nor is whom the party has summoned.
            IdleGame.IProjectile.AllRelease();
            Q5.Field.Instance?.ReleaseExtras();
        }
        rig.Staged = shown ? Between : null;
        if (shown) HideCanvas.Instance?.Hide();
        else HideCanvas.Instance?.Show();
    }
}
