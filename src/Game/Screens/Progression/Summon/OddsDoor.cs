using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.Q5;

/// <summary>
/// The odds of a summoning as they look: a row for each grade, and arrows that page through the levels.
/// </summary>
internal sealed class OddsDoor() : Door("Odds", DoorKind.Popup)
{
    public override bool Kept => false;

    public override SceneObject Build()
    {
        SceneObject popup = Popup(Words.Of("소환/확률"),
            Line(Look.Space.Gap,
                SignButton("prev").Named("Prev").Get(out Button previous),
                Heading("", Look.Color.GoldText).Center().GrowX().Get(out Label level),
                SignButton("next").Named("Next").Get(out Button next)),
            Grades(rowHeight: 116, TextKind.Heading).Get(out SummonRole role));

        role.lvText = level;
        role.onUpdated.Bind(_ => previous.Object.Active = next.Object.Active = role.Part != InventoryItem.Artifacts);
        previous.Clicked.Bind(() => role.AddLV(-1));
        next.Clicked.Bind(() => role.AddLV(1));
        return popup;
    }

    /// <summary>A <see cref="SummonRole"/> with its rows.</summary>
    /// <param name="examples">Whether each grade's frame holds an item of the part.</param>
    public static SceneObject Grades(float rowHeight, TextKind kind, bool examples = true)
    {
        SceneObject list = Column(Look.Space.Tight).Named("Grades");
        SummonRole role = list.Add<SummonRole>();
        for (int tier = 0; tier < role.Role.List("0").Count; tier++) list.Holding(GradeRow(tier));
        return list;

        SceneObject GradeRow(int tier)
        {
            SceneObject row = Row(
                Cell(1, size: rowHeight - Look.Space.RowPad).Get(out ItemCell cell),
                Text("", kind).Heavy().GrowX().Get(out Label name),
                Text("", kind).Heavy().Right().Unbroken().Get(out Label chance)).Height(rowHeight);

            role.roleTexts = [.. role.roleTexts, chance];
            role.onUpdated.Bind(tiers =>
            {
                row.Active = tier < tiers;
                if (!row.Active) return;
                int best = ItemGrades.BestOfTier(role.Part, tier);
                cell.Grade = ItemGrades.Of(best);
                name.Text = Words.Of($"소환/등급/{cell.Grade}");
                name.Color = Look.Grades[cell.Grade - 1].Text;
                if (examples) ItemLook.Of(best).Show(null, cell.Picture, null);
            });
            return row;
        }
    }
}
