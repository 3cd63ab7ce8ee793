using System.Numerics;
using Brix.Kit;
using Brix.Q5;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>
/// Where a boss makes his entrance: a pool of light in the dark, and his name. It takes the place of the field.
/// </summary>
internal sealed class BossStage : Component
{
    private const float Zoom = 1.9f, WalkSeconds = 1.2f, CastSpeed = .5f, NameTime = 400;
    private static readonly Vector3 NameAt = new(0, 0, -2.2f);

    private static BossStage? shown;

    private BossScene scene = null!;
    private FieldCamera view = null!;
    private SceneObject sign = null!;
    private Label name = null!;
    private (ClearMode, Color) behind;

    public static bool IsShown => shown is not null;

    /// <param name="free">The part of the window that the interface leaves.</param>
    public static BossScene Make(Func<Rect> free, Action roar)
    {
        SceneObject root = SceneObject.Loose("BossScene").Hidden(), set = new SceneObject("Stage", root).Hidden();
        TransitionPlay.Transition opening = new(Theatre.Curtain), closing = new(Theatre.Curtain);
        TransitionPlay play = root.Add(new TransitionPlay { transitions = [opening, closing] });
        BossScene scene = root.Add(new BossScene
        {
            boss = new SceneObject("Boss", root).Transform,
            transitionPlay = play,
            moveTime = WalkSeconds,
        });
        set.Add<BossStage>(stage => stage.Build(set, scene, free));

        // The field may have been left while the curtain was closing.
        opening.onReady.Bind(() =>
        {
            play.Fade();
            if (!root.Active) return;
            if (scene.HasFallen)
            {
                Close(scene);
                return;
            }
            try
            {
                set.Active = true;
                scene.LoadModels();
                scene.OnStart();
                scene.boss.Object.GetBelow<IAnimation>()!.Speed(IdleGame.Clips.Cast, CastSpeed);
                scene.OnBossShow();
            }
            catch (Exception fault)
            {
                // All on the field hold still until the entrance is over.
                Log.Error($"{scene.bossName} can't make his entrance: {fault}");
                Close(scene);
            }
        });
        closing.onReady.Bind(() =>
        {
            Close(scene);
            play.Fade();
        });
        scene.onCast.Bind(roar);
        root.Under(null);
        return scene;
    }

    public static void Close(BossScene scene)
    {
        scene.Object.Find("Stage")!.Active = false;
        scene.Object.Active = false;
    }

    /// <summary>Adds the place of the name that is shown, in pixels of the window.</summary>
    public static void ListName(List<Rect> places)
    {
        if (shown is not null) places.Add(MainScreen.InWindow(shown.sign));
    }

    protected override void OnEnabled()
    {
        shown = this;
        Transform.Position = view.Middle = scene.Arrival;
        name.Text = DataReference.Parse($"Monsters/{scene.bossName}/이름").Get(scene.bossName);
        CanvasGroup group = sign.Get<CanvasGroup>()!;
        Object.Get<Passage>()!.Play(NameTime, Easing.In, share => group.Alpha = share);
        CameraEvent.AddEvent(PlaceName);
        if (Cache.MainCamera is not { } camera) return;
        behind = (camera.Clear, camera.Background);
        camera.Clear = ClearMode.Color;
        camera.Background = Look.Color.Night0;
    }

    protected override void OnDisabled()
    {
        shown = null;
        CameraEvent.RemoveEvent(PlaceName);
        if (Cache.MainCamera is { } camera) (camera.Clear, camera.Background) = behind;
    }

    private void Build(SceneObject set, BossScene scene, Func<Rect> free)
    {
        this.scene = scene;
        set.Add<Passage>();
        set.Add(new CameraViewport { cullingMask = 1 << BlackboardQ5.Layer.Bossscene });
        SceneObject camera = new("Camera", set);
        camera.Add(new VirtualCamera { Priority = 1 });
        view = camera.Add(new FieldCamera { Free = free, Zoom = Zoom, Follows = true });

        Light("glow", new(0, 1.8f, 0), 7, Look.Color.Bad.WithAlpha(.5f));
        Light("pool", Vector3.Zero, 2.4f, Color.White);

        sign = Column(Look.Space.Tight,
            Line(0, Tag("", Look.Color.Bad).Saying("String/화면/글/보스등장")).Aligned(.5f, .5f),
            Display("", Look.Color.GoldText).Center().Halo().Unbroken().Get(out name)).Pin(.5f, .5f).Fitted();
        sign.Add(new CanvasGroup { Hit = false });
        Surface("Name", ScreenOrder.Bars, sign).Under(set);

        void Light(string effect, Vector3 at, float scale, Color color)
        {
            SceneObject light = new(effect, set) { Layer = BlackboardQ5.Layer.Bossscene };
            light.Transform.LocalPosition = at;
            light.Add(new EffectRenderer
            {
                Effect = effect,
                Frame = 0,
                Scale = scale,
                Color = color,
                SortingOrder = -1,
            });
        }
    }

    private void PlaceName(Camera camera)
    {
        Vector3 at = camera.WorldToScreen(scene.Arrival + NameAt);
        // A sheet may lie over the foot of what is free.
        float hidden = MainScreen.BehindSheet + Look.Space.Tight + sign.Rect!.Rect.Height / 2;
        float lowest = view.Free!().Y + hidden * sign.Transform.LocalToWorld.M22;
        sign.Transform.Position = new(at.X, MathF.Max(at.Y, lowest), 0);
    }
}
