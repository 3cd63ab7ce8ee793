using System.Numerics;
using Brix;

namespace Engine;

/// <summary>What lies on the ground under things. All light falls from the upper left.</summary>
public static class GroundMarks
{
    private static readonly Vector2 Fall = new(7, -3);

    /// <param name="radius">In field units.</param>
    public static void Shadow(DrawList list, float radius, float strength)
    {
        if (radius > 0 && strength > 0)
            EffectLibrary.Find("shadow")
                .Draw(list, Fall, 0, radius, Color.White.WithAlpha(strength), flash: Atmosphere.ShadowColor.Packed);
    }
}
