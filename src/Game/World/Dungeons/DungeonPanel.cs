using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>
/// The picture of <see cref="DungeonPlay"/>: the goal above, the best and the current value side by side.
/// </summary>
internal static class DungeonPanel
{
    /// <summary>A template for a pool.</summary>
    public static SceneObject Make()
    {
        SceneObject panel =
            Chip(
                Column(4,
                    Line(Look.Space.Gap,
                        Small("", Look.Color.Gold).Heavy().Unbroken().Get(out Label header),
                        Small("", Look.Color.TextMain).Unbroken().Get(out Label goal)).Aligned(.5f, .5f),
                    Line(12,
                        Small("").Unbroken().Get(out Label bestTitle),
                        Body("").Heavy().Unbroken().Get(out Label best),
                        Small("").Unbroken().Get(out Label title),
                        Body("", Look.Color.Gold).Heavy().Unbroken().Get(out Label score)).Aligned(.5f, .5f)))
            .Named("Dungeon").Padded(new(Look.Space.RowPad, 0)).Height(116).Hidden();
        panel.Add<BrixObject>();
        panel.Add(new DungeonPlay
        {
            DungeonInfo = header,
            explane = goal,
            bestTitle = bestTitle,
            bestScore = best,
            title = title,
            score = score,
        });
        return panel;
    }
}
