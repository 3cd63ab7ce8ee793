using Brix.Kit;
using Engine;

namespace Brix.Q5;

/// <summary>Darkens all around its rectangle.</summary>
internal sealed class Spotlight : Graphic
{
    /// <summary>Beyond every window.</summary>
    private const float Far = 8000;

    private readonly Sprite white = Content.Catalogue.WhiteBeside("look/ui/panel");

    public override void Draw(DrawList list)
    {
        Rect lit = Area;
        list.Sprite(white, new Rect(-Far, -Far, 2 * Far, Far + lit.Y), Look.Color.Dim);
        list.Sprite(white, new Rect(-Far, lit.YMax, 2 * Far, Far), Look.Color.Dim);
        list.Sprite(white, new Rect(-Far, lit.Y, Far + lit.X, lit.Height), Look.Color.Dim);
        list.Sprite(white, new Rect(lit.XMax, lit.Y, Far, lit.Height), Look.Color.Dim);
    }
}
