using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

public static partial class Widgets
{
    private const float ShowcaseLight = 860, ShowcaseMargin = 84, FewGainsScale = 1.3f;

    private static readonly (float X, float Y, float Size)[] stars =
        [(.07f, .14f, 30), (.27f, .06f, 38), (.14f, .88f, 42), (.92f, .1f, 46), (.8f, .92f, 28)];

    /// <summary>The warm light of a lantern, around the middle of whatever holds it.</summary>
    public static SceneObject Glow(float size) => Icon("look/effects/glow", size).Named("Glow").Pin(.5f, .5f);

    /// <summary>A picture that stands in such a light.</summary>
    public static SceneObject Lit(SceneObject picture, float size) => Layers(Glow(1.6f * size), picture).Size(size);

    /// <summary>A few stars along the edges of whatever holds them.</summary>
    public static SceneObject Starry() =>
        Layers([.. stars.Select(star => Icon("star", star.Size, Look.Color.Gold).Pin(star.X, star.Y))]).Cover();

    /// <summary>A lit hollow for what the player has just gained.</summary>
    private static SceneObject Showcase(SceneObject gains) =>
        Layers(
            Well().Cover(),
            Layers(Glow(ShowcaseLight)).Cover().With<ClipArea>(_ => { }),
            Starry(),
            gains);

    /// <summary>Cells as they stand in such a hollow.</summary>
    private static SceneObject Unveiled(this SceneObject cells) =>
        cells.Padded(new(0, ShowcaseMargin)).With<Unveiling>(show => show.FewScale = FewGainsScale);
}
