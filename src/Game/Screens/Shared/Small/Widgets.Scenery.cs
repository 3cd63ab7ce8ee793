using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

public static partial class Widgets
{
    /// <summary>A strip with a title and a line on its left, and on its right a field with two figures on it.</summary>
    public static SceneObject Scenery(
        string field, (string Left, string Right) cast, float height, SceneObject title, string about)
    {
        const float FullHeight = 560, Largest = .64f, FigureScale = 1.4f, Apart = 110, TextWidth = 380;
        float scale = MathF.Min(Largest, height / FullHeight), middle = .98f - scale / 2;
        SceneObject picture = Layers(
            Layers().Cover().With<DioramaImage>(place =>
                (place.Field, place.Scale, place.Middle, place.Hit) = (field, scale, new(middle, .2f), false)),
            Figure(cast.Left, -Apart),
            Figure(cast.Right, Apart)).Named("Picture").Cover(new(Look.Radius.Tag, 0));
        picture.Add<ClipArea>();
        return Strip(null, height,
            picture,
            Column(Look.Space.Tight,
                title.Halo(),
                Body(about).Halo()).Width(TextWidth)).Aligned(0, 0);

        SceneObject Figure(string name, float beside) => Layers().Size(0).Pin(middle, .88f, beside * scale * FigureScale)
            .With<FigureImage>(f => (f.Figure, f.Scale, f.Hit) = (name, scale * FigureScale, false));
    }
}
