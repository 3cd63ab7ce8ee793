using System.Numerics;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>The first scene of the game: a friend comes on tiptoe and wakes the hero.</summary>
internal static class OpeningTimeline
{
    public const string Address = "Assets/Timeline/Opening.timeline";

    private const string Lines = "Departure";
    private const float Size = .8f, Head = 3.7f * Size;

    /// <summary>A moment of the clip "hold" at which a figure looks asleep.</summary>
    private const float EyesShut = 2.05f;

    private static readonly Vector3 Bed = new(-1.1f, 0, -.4f), Beside = new(1.4f, 0, .2f), Outside = new(4.4f, 0, .9f);

    public static void Build(SceneObject root)
    {
        Timeline timeline = root.Add<Timeline>();
        root.Add<TimelineBehaviour>();
        int seen = 1 << BlackboardQ5.Layer.Cutscene
            | 1 << BlackboardQ5.Layer.Background | 1 << BlackboardQ5.Layer.Field;
        root.Add(new Cutscene { cullingMask = seen, music = "sound/music_menu" });

        SceneObject camera = new("Camera", root);
        camera.Add(new VirtualCamera { Priority = 1 });
        FieldCamera view = camera.Add(new FieldCamera
        {
            Free = CutsceneFrame.Between,
            Middle = Place.Middle,
            Zoom = 1.25f,
            Follows = true,
        });

        FigureRenderer hero = Actor(root, "Hero", SceneActor.Target.주인공, "hero_sleepy", Bed);
        FigureRenderer friend = Actor(root, "Friend", SceneActor.Target.파트너A, "healer", Outside);

        SceneObject subtitle = Heading("").Heavy(false).Center().Get(out Label words);
        SceneObject bubble = TalkBubble.Make(CutsceneFrame.Between).Get(out Talkbox talkbox);
        SceneObject dark = Box(Look.Color.Night0).Cover().Get(out Image night);
        talkbox.lifeTime = float.PositiveInfinity;
        talkbox.onShow.Bind(() => Audio.Play("toast"));
        Surface("Talk", ScreenOrder.Bars, bubble, dark).Under(root);
        Surface("Subtitle", Theatre.FrameOrder + 1, Layers(
            subtitle.Shaped(_ => subtitle.AlongBottom(0, CutsceneFrame.Below))).InScene()).Under(root);

        Subtitles subtitles = root.Add(new Subtitles
        {
            SubtitlesSource = new()
            {
                table = $"Assets/Data/Subtitle/{Lines}.json",
                subtitles = [Line("T0"), Line("T1")],
            },
        });
        subtitles.Text.Bind(text => words.Text = text);

        new SubtitlesControlTrack(subtitles, new(.2, 2.5, 0), new(4.2, 2.1, 1)).AddTo(timeline);
        new TalkboxTrack(
            talkbox, new(2.7, 1.5, Line("Whisper"), "Friend", whisper: true), new(6.3, 1.7, Line("Talk"), "Hero"))
            .AddTo(timeline);

        timeline.Add(0, 4.2, share => view.Zoom = float.Lerp(1.25f, 1.7f, Easing.Out.At(share)));
        timeline.Add(0, 4.2, share =>
        {
            if (share < 1) hero.Puppet.Play("hold", from: EyesShut);
            else Act(hero, "idle");
        });
        timeline.Add(0, 2.6, share =>
        {
            friend.Object.Parent!.Transform.Position = Vector3.Lerp(Outside, Beside, share);
            friend.Puppet.FacesLeft = true;
            Act(friend, share < 1 ? "move" : "idle");
        });
        night.Shade = Color.Clear;
        timeline.Add(7.9, .3, share => night.Shade = Color.White.WithAlpha(share));
    }

    private static DataReference Line(string key) => DataReference.Parse($"{Lines}/{key}");

    private static void Act(FigureRenderer actor, string clip)
    {
        if (actor.Puppet.Clip?.Name != clip) actor.Puppet.Play(clip);
    }

    /// <param name="understudy">The figure that plays when nobody is there to be mirrored.</param>
    private static FigureRenderer Actor(
        SceneObject root, string name, SceneActor.Target target, string understudy, Vector3 at)
    {
        SceneObject actor = new(name, root), body = new("Figure", actor) { Layer = BlackboardQ5.Layer.Cutscene };
        actor.Transform.LocalPosition = at;
        body.Transform.LocalScale = new(Size);
        FigureRenderer figure = body.Add(new FigureRenderer { Figure = understudy });
        actor.Add(new SceneActor { target = target, serializeRenderers = [figure], talkboxPosition = new(0, Head, 0) });
        return figure;
    }
}
