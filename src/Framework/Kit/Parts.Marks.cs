using Engine;

namespace Brix.Kit;

public static partial class Parts
{
    /// <summary>
    /// A red dot that stands on the upper right corner of whatever it is put under, at the place (0, 0). It grows and
    /// shrinks around its middle.
    /// </summary>
    public static SceneObject Dot()
    {
        const float Size = 36, Outside = 10, Middle = Outside - Size / 2;
        SceneObject picture = Framed("badge", "Badge").Size(Size).Pin(1, 0).With<Image>(i => i.Hit = false);
        picture.Rect!.Pivot = new(.5f);
        picture.Rect.AnchoredPosition = new(Middle);
        picture.Add<OwnColor>();
        picture.Add<DotPop>();
        return New("Dot").Size(0).Pin(1, 0).Holding(picture);
    }

    /// <summary>
    /// Points at whatever it is put under: a rim around it and a sign that nods towards it. It takes no presses.
    /// </summary>
    public static SceneObject Cursor()
    {
        SceneObject sign = Icon("look/ui/badge", 72)
            .With<Image>(disc => disc.Paint = Look.Color.Gold).Named("Sign").Pin(.5f, 0)
            .Holding(Icon("next", 44, Look.Color.TextOnGold).Pin(.5f, .5f));
        sign.Add<Nod>();
        SceneObject cursor = New("Cursor").Cover().Holding(Framed("cell_select", "Rim").Cover(new(-8)), sign);
        foreach (Image image in cursor.GetAllBelow<Image>())
        {
            image.Hit = false;
            image.Object.Add<OwnColor>();
        }
        return cursor;
    }

    /// <summary>The cream rim around whatever it is put under, with marks of its own. It takes no presses.</summary>
    public static SceneObject Rim(params ReadOnlySpan<SceneObject?> marks) =>
        New("Rim").Cover()
            .Holding(Framed("cell_select", "Frame").Cover(new(-6)).With<Image>(i => i.Hit = false)).Holding(marks);

    /// <summary>Darkens the cell or row that it is put under, below marks of its own. It takes no presses.</summary>
    public static SceneObject Darkened(params ReadOnlySpan<SceneObject?> marks) =>
        Framed("well", "Darkened", marks).Cover().With<Image>(i =>
        {
            i.Color = Color.White.WithAlpha(.55f);
            i.Hit = false;
        });

    /// <summary>Says why something is closed: a lock and its condition.</summary>
    public static SceneObject Locked(string condition = "") =>
        Line(Look.Space.Tight,
            Icon("lock", 36, Look.Color.TextSoft),
            Small(condition).GrowX()).Named("Locked");
}
