using Brix.Kit;
using Brix.Q5;
using Engine;
using static Brix.Kit.Parts;
using static Brix.Widgets;

namespace Brix;

// The two tables of rewards stand side by side, so that a grade reads as one line.
internal sealed partial class ArenaDoor
{
    private const float GradeHeight = 132, RewardSize = 116, DailyWidth = 570;

    private static SceneObject Rewards()
    {
        SceneObject rewards = Column(Look.Space.Tight,
            Line(Look.Space.Gap,
                Caption("일일보상").Width(DailyWidth),
                Caption("시즌보상").GrowX()),
            Scroll(0,
                Line(Look.Space.Gap,
                    RewardTable("일일보상").Width(DailyWidth).Get(out ArenaReward daily),
                    RewardTable("시즌보상").GrowX())));
        daily.onRow.Bind(NamePlaces);
        return rewards;
    }

    private static SceneObject Caption(string key) =>
        Line(0, Heading("", Look.Color.TextSoft).Unbroken().Saying("String/아레나/" + key))
            .Aligned(1, .5f).Padded(new(Look.Space.RowPad, 0));

    private static SceneObject RewardTable(string key)
    {
        SceneObject table = Column(12, SceneObject.Template(GradeRow).Get(out SceneObject row)).Named(key);
        table.Add(new ArenaReward { ItemObj = row, TableKey = key });
        return table;
    }

    private static SceneObject GradeRow() =>
        Row(
            Icon("IconGrade00").Named("Grade"),
            Body("").Heavy().Unbroken().Named("Places").GrowX(),
            Line(12, PooledCell(RewardSize).Named("RewardItem")).Named("보상")).Height(GradeHeight);

    /// <summary>Writes which places have the grade, now and in every new language.</summary>
    private static void NamePlaces((SceneObject Row, int Grade) filled)
    {
        (SceneObject row, int grade) = filled;
        ListReader ends = Tables.Of("Manager").Dictionary("랭킹등급").List("Arena");
        long first = grade == 0 ? 1 : ends.Long(grade - 1) + 1, last = ends.Long(grade, -1);
        string text = last < 0 ? "아레나/순위아래" : last == first ? "키워드/X랭킹" : "아레나/순위범위";
        row.Find("Places")!.Saying("String/" + text, first, last);
    }
}
