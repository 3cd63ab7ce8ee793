using System.Numerics;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

public static partial class Widgets
{
    /// <summary>
    /// Fills a strip with a look at a field; which one can be changed through its <see cref="DioramaImage"/>.
    /// </summary>
    /// <param name="middle">Where the field's middle lies, in parts of the strip from its lower left corner.</param>
    public static SceneObject FieldView(string? field, float scale, Vector2 middle) =>
        Layers(
            Layers().Cover().With<DioramaImage>(view =>
            {
                view.Field = field;
                view.Scale = scale;
                view.Middle = middle;
                view.Radius = Look.Radius.Row;
                view.Hit = false;
            }))
        .With<ClipArea>(_ => { }).Named("Picture").Cover();

    /// <summary>A strip with a title and a line on its left, and on its right a field with two figures on it.</summary>
    public static SceneObject Scenery(
        string field, (string Left, string Right) cast, float height, SceneObject title, string about)
    {
        const float FullHeight = 560, Largest = .64f, FigureScale = 1.4f, Apart = 110, TextWidth = 380;
        float scale = MathF.Min(Largest, height / FullHeight), middle = .98f - scale / 2;
        return Strip(null, height,
            FieldView(field, scale, new(middle, .2f)).Holding(
                Figure(cast.Left, -Apart),
                Figure(cast.Right, Apart)),
            Column(Look.Space.Tight,
                title.Halo(),
                Body(about).Halo()).Width(TextWidth)).Aligned(0, 0);

        SceneObject Figure(string name, float beside) =>
            Layers().Size(0).Pin(middle, .88f, beside * scale * FigureScale)
                .With<FigureImage>(f =>
                {
                    f.Figure = name;
                    f.Scale = scale * FigureScale;
                    f.Hit = false;
                });
    }
}
