using Engine;
using MapDesign;

namespace Brix.Match3;

/// <summary>
/// How the game's board looks and sounds: its painters, the tile view, and the effects that the engine asset names.
/// </summary>
public static partial class BoardLook
{
    public const float CellPixels = 128;

    // Tiles lie at ten times their layer.
    private const int UnderTiles = 45, OverTiles = 100;
    private const string Folder = "look/board";

    private static int Layer => Layers.Get("Board");

    /// <summary>Gives an engine asset its view's half.</summary>
    public static Manager Dress(Manager asset)
    {
        asset.tileAtlas = new(Folder);
        asset.Floor = new ChessPattern { name = "Floor", tiles = [Art("floor_b"), Art("floor_a")] };
        asset.border = Border("Border");
        asset.tileObject = TileView(asset);
        asset.templates =
        [
            Swap(asset), RollBack(asset), Bump(asset), Burst(), Gather(asset), Appear(asset),
            HintMove(), HintFocus(), GoalFlight(),
            DrillView(), BlastView(), HomingView(), SweepCharge(), SweepView(), PairView(),
        ];
        return asset;
    }

    public static Sprite Art(string name) => Content.Sprite($"{Folder}/{name}");

    public static BorderRole Border(string name, float alphaTime = 0) => new()
    {
        name = name,
        alphaTime = alphaTime,
        borders =
        [
            new(BorderRole.Empty.LineL, Art("border_line")),
            new(BorderRole.Empty.EdgeLT, Art("border_edge")),
            new(BorderRole.Empty.DotLT, Art("border_dot")),
            new(BorderRole.Empty.DiagonalLTRB, Art("border_diagonal")),
        ],
    };

    /// <summary>The template of a pooled view.</summary>
    public static SceneObject Template(string name, Action<SceneObject> build) => SceneObject.Template(name, root =>
    {
        root.Layer = Layer;
        root.Add<ViewObject>();
        build(root);
    });

    public static SceneObject Child(this SceneObject parent, string name) => new(name, parent) { Layer = Layer };

    /// <summary>A sprite on an object of its own, 128 px to the cell.</summary>
    public static SpriteRenderer Picture(this SceneObject parent, Sprite? sprite = null, int order = OverTiles) =>
        parent.Child("Picture")
            .Add<SpriteRenderer>(r =>
            {
                r.Sprite = sprite;
                r.PixelsPerUnit = CellPixels;
                r.SortingOrder = order;
            });

    /// <summary>A motion that waits to be begun.</summary>
    public static PoseTween Shows(this SceneObject view, float seconds, Action<float> pose) =>
        view.Add(new PoseTween { duration = seconds, pose = pose }, show => show.Enabled = false);

    /// <summary>A motion that begins when the view is handed out.</summary>
    public static PoseTween Plays(this SceneObject view, float seconds, Action<float> pose)
    {
        PoseTween show = view.Shows(seconds, pose);
        view.Begins(show.Begin);
        return show;
    }

    /// <summary>The view ends with the motion.</summary>
    public static PoseTween ThenRelease(this PoseTween show)
    {
        show.GetEvent(ITween.When.LastPosition).Bind(show.View().Release);
        show.View().onReleased.Bind(() => show.Enabled = false);
        return show;
    }

    /// <summary>Runs at each hand-out, when the view's components have bound themselves.</summary>
    public static void Begins(this SceneObject view, System.Action action) =>
        view.Get<ViewObject>()!.onInitialized.Add(action);

    public static void Scale(this Component part, float scale) => part.Transform.LocalScale = new(scale, scale, 1);

    private static void Turn(this Component part, float degrees) =>
        part.Transform.LocalRotation = Rotations.Euler(0, 0, degrees);

    private static void Whiten(this SpriteRenderer picture, float share) =>
        picture.Flash = Color.White.WithAlpha(share).Packed;

    private static void Fade(this SpriteRenderer picture, float alpha) =>
        picture.Color = picture.Color.WithAlpha(alpha);

    private static void Sounds(this SceneObject view, string sound) => view.Begins(() => Audio.Play(sound));

    /// <summary>
    /// A copy of the tile that the view is spawned for, which is hidden meanwhile. The view stands at its place.
    /// </summary>
    private static SpriteRenderer StandIn(
        this SceneObject view, TileSerialize.ToTile toTile = TileSerialize.ToTile.Hide,
        TileSerialize.Flag flag = TileSerialize.Flag.IncreaseSortingOrder)
    {
        SpriteRenderer copy = view.Picture();
        copy.Object.Add<TileSerialize>(s =>
        {
            s.flag = flag | TileSerialize.Flag.SpriteAlways;
            s.toTile = toTile;
            s.serializes =
            [
                new(TileSerialize.Property.Position, view.Transform), new(TileSerialize.Property.Sprite, copy),
            ];
        });
        return copy;
    }

    /// <summary>Warm light that is added to what lies below.</summary>
    private static SpriteRenderer Glow(this SceneObject parent, int order = OverTiles + 1)
    {
        SpriteRenderer glow = parent.Picture(Content.Sprite("look/effects/glow"), order);
        glow.Effect = VertexEffect.Pack(b: 1);
        return glow;
    }

    private static SpriteRenderer Ring(this SceneObject parent, int order = OverTiles + 1) =>
        parent.Picture(Content.Sprite("look/effects/ring"), order);

    /// <summary>Lets a ring run out to a width in cells and fade on its way.</summary>
    private static void Spread(this SpriteRenderer ring, float width, float share)
    {
        ring.Scale(width * Easing.Out.At(share) * CellPixels / ring.Sprite!.Size.X);
        ring.Fade((1 - share) * (1 - share));
    }

    /// <summary>One of the battle's effects, which are drawn for a camera that looks down on them.</summary>
    private static EffectRenderer Spark(this SceneObject parent, string effect, float scale)
    {
        SceneObject spark = parent.Child("Spark");
        spark.Transform.LocalScale =
            new(PictureSpace.PixelsPerUnit / CellPixels, PictureSpace.PixelsPerHeight / CellPixels, 1);
        return spark.Add<EffectRenderer>(e =>
        {
            e.Enabled = false;
            e.Effect = effect;
            e.Scale = scale;
            e.SortingOrder = OverTiles + 2;
        });
    }

    /// <summary>The length of a motion that is over in the last board frame of a time.</summary>
    private static float Within(float seconds) => ((int)(seconds * Timer.FrameCount) - .5f) / Timer.FrameCount;

    /// <summary>How far a share of the time has come between two others.</summary>
    private static float Between(float share, float from, float to) => Math.Clamp((share - from) / (to - from), 0, 1);

    /// <summary>Rises from 0 to 1 and returns.</summary>
    private static float Arch(float share) => MathF.Sin(MathF.PI * share);
}
