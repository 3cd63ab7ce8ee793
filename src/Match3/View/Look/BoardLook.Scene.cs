using System.Numerics;
using Brix.Kit;
using Engine;

namespace Brix.Match3;

// The scene object of a board: its root, input, shuffle, camera and sounds.
public static partial class BoardLook
{
    /// <summary>
    /// Builds the scene object that shows the level which is set, for a square picture so many cells wide.
    /// </summary>
    public static void Compose(SceneObject root, float cells)
    {
        // The camera is there before all that asks for it, and the board starts before all that measures it.
        SceneObject eye = root.Child("Camera");
        eye.Transform.LocalPosition = new(0, 0, -10);
        root.Add<Hierarchy>(h => h.match3Layer = Layer);
        eye.Add<Camera>(c =>
        {
            c.Enabled = false;
            c.CullingMask = 1 << Layer;
            c.Background = Look.Color.Night2;
            c.Size = cells / 2;
        });
        eye.Add<BoardCamera>();
        eye.Add<CameraPosition>();

        SceneObject focus = root.Child("Focus");
        focus.Add<RimRenderer>(r =>
        {
            r.Color = Look.Color.Gold;
            r.SortingOrder = UnderTiles + 1;
        });
        focus.Active = false;
        root.Child("Input").Add<Controller>(c => c.focusIcon = focus).onSwapBegin.Bind(swap =>
        {
            if (swap.swapFrame > 0) Audio.Play(swap.success ? "swap" : "refuse");
        });

        root.Add<Shuffle>(s =>
        {
            s.time = .5f;
            s.animationCurve = new(new(0, 0), new(1, 1));
        })
            .onShuffleStart.Bind(() => Audio.Play("shuffle"));
        root.Add<Combo>().onCount.Bind(count =>
        {
            if (count > 0) Audio.Play("match", count);
        });
        root.Add<PairShow>();
    }

    /// <summary>
    /// Draws the upper rim of a full board once more over the tiles, so that new ones come out from behind it.
    /// </summary>
    public static void Hood(SceneObject root, int columns)
    {
        const int order = Blackboard.ColorTileLayer * Blackboard.LayerSortingStep + 5;
        const float rim = .12f;
        SceneObject hood = root.Child("Hood");
        hood.Add<FieldPosition>(p => p.pivotOnField = new(.5f, 1));

        Sprite white = Content.Catalogue.WhiteBeside("look/ui/panel");
        SpriteRenderer cover = hood.Picture(white, order), line = hood.Picture(Art("border_line"), order + 1);
        cover.Color = Look.Color.Night2;
        cover.Transform.LocalPosition = new(0, rim + .5f, 0);
        cover.Transform.LocalScale = new(new Vector2(columns, 1) * CellPixels / white.Size, 1);
        line.Turn(-90);
        line.Transform.LocalScale = new(.5f, columns - .5f, 1);
        foreach (int side in (int[])[-1, 1])
        {
            SpriteRenderer corner = hood.Picture(Art("border_edge"), order + 1);
            corner.Transform.LocalPosition = new(side * columns / 2f, 0, 0);
            corner.Transform.LocalScale = new(.5f);
            if (side > 0) corner.Turn(-90);
        }
    }

    /// <summary>Adds the pair's own show to whatever two boosters make together; the field behind feels it.</summary>
    private sealed class PairShow : Component
    {
        protected override void OnEnabled() => Blackboard.onCombine += Play;

        protected override void OnDisabled() => Blackboard.onCombine -= Play;

        private static void Play()
        {
            Blackboard.View.PlayEffect("PairView", -1);
            Tremor.Feel(Tremor.Strength.Slight);
        }
    }
}
