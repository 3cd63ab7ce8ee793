using System.Numerics;
using Engine;

namespace Brix.UI;

/// <summary>
/// Takes presses within the oval of its rectangle: the empty corners of a building lie over its neighbours.
/// </summary>
internal sealed class OvalHitArea : Graphic
{
    public override void Draw(DrawList list)
    {
    }

    public override bool Contains(Vector2 point) => ((point - Area.Center) / Area.Size).Length() <= .5f;
}
