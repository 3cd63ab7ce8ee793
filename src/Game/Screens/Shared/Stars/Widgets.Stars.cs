using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

public static partial class Widgets
{
    /// <summary>Five stars with their <see cref="StarLevel"/>. At level 0 their place stays empty.</summary>
    public static SceneObject Stars(float size = 28)
    {
        SceneObject[] stars = [.. Enumerable.Range(0, 5).Select(_ => Icon("star_0", size).Hidden())];
        SceneObject row = Line(0, stars).Named("Stars").Aligned(.5f, .5f).Size(size * stars.Length, size);
        row.Add<StarLevel>(s => s.stars.AddRange(stars.Select(star => star.Get<Image>()!)));
        return row;
    }
}
