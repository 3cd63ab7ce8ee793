using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

public static partial class Widgets
{
    private const float ShowcaseLight = 720, ShowcaseMargin = 56;

    /// <summary>The warm light of a lantern, around the middle of whatever holds it.</summary>
    public static SceneObject Glow(float size) => Icon("look/effects/glow", size).Named("Glow").Pin(.5f, .5f);

    /// <summary>A picture that stands in such a light.</summary>
    public static SceneObject Lit(SceneObject picture, float size) => Layers(Glow(1.6f * size), picture).Size(size);

    /// <summary>A lit hollow for what the player has just gained.</summary>
    private static SceneObject Showcase(SceneObject gains) =>
        Layers(
            Well().Cover(),
            Layers(Glow(ShowcaseLight)).Cover().With<ClipArea>(_ => { }),
            gains);
}
