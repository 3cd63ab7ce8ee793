using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

public static partial class Widgets
{
    /// <summary>The warm light of a lantern, around the middle of whatever holds it.</summary>
    public static SceneObject Glow(float size) => Icon("look/effects/glow", size).Named("Glow").Pin(.5f, .5f);

    /// <summary>A picture that stands in such a light.</summary>
    public static SceneObject Lit(SceneObject picture, float size) => Layers(Glow(1.6f * size), picture).Size(size);
}
