using System.Globalization;

namespace Brix.Server;

public static partial class BlackboardNet
{
    /// <summary>Whether all conditions of a list hold, or with "or" at least one.</summary>
    public static bool Conditions(ListReader conditions, bool or = false)
    {
        for (int i = 0; i < conditions.Count; i++)
        {
            if (conditions.Value(i, null) is DataCondition condition && condition.True == or) return or;
        }
        return !or;
    }

    /// <summary>Whether the points of the daily missions open the next box.</summary>
    /// <param name="daily">The player's record.</param>
    /// <param name="boxes">The table "MissionsPoint", by the points that each box needs.</param>
    public static bool CanOpenBox(DictionaryReader daily, DictionaryReader boxes)
    {
        string? next = boxes.Keys.Where(Json.EnableKey).ElementAtOrDefault(daily.Int("박스오픈", 0));
        return next is not null && daily.Long("포인트", 0) >= long.Parse(next, CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// The guide mission of a step. Steps past the table's end repeat its last three rows with more jewels and a
    /// further stage, so that the guide never ends.
    /// </summary>
    public static DictionaryObject GetMission(
        DictionaryReader table, int step, DictionaryReader repeat, DictionaryReader chapters)
    {
        const int repeated = 3, stagesFurther = 5;
        if (table.Dictionary(Decimal(step)) is { IsValid: true } row) return Copy(row);

        int count = table.Count, past = step - count + 1;
        if (count < repeated)
            throw new InvalidDataException($"The table Missions needs {repeated} rows to go on after its end.");
        DictionaryObject mission = Copy(table.Dictionary(Decimal(count - 1 - past % repeated)));
        mission["보석"] = mission.Long("보석", 0) + repeat.Long("보석증가", 0) * (past + past % repeated);
        if (mission.TryGetValue("조건", out object? value) && value is DataCondition condition)
        {
            if (condition.DesData.Keys is [.., "오픈"])
            {
                int chapter = ChapterIndex(Convert.ToString(condition.SrcValue, CultureInfo.InvariantCulture) ?? "");
                int further = past / repeated * stagesFurther - 1;
                int stage = further < 0 ? -1 : StageAfter(chapters, chapter, further);
                mission["조건"] = new DataCondition(condition.DesData.FullPath, condition.If, "", $"'{IDToHex(stage)}'");
            }
        }
        else
        {
            throw new InvalidDataException(
                $"Row {count - 1 - past % repeated} of the table Missions has no condition.");
        }
        return mission;
    }

    /// <summary>
    /// Counts stages on from a chapter's end. Chapters that aren't there yet are as long as the last one.
    /// </summary>
    private static int StageAfter(DictionaryReader chapters, int chapter, int further)
    {
        for (int length = Length(chapter, 1); ; further -= length)
        {
            length = Length(++chapter, length);
            if (further < length) return StageID(chapter, further);
        }

        int Length(int row, int otherwise) => Math.Max(1, chapters.Dictionary(Decimal(row)).Int("MaxLevel", otherwise));
    }

    private static DictionaryObject Copy(DictionaryReader row)
    {
        var copy = new DictionaryObject();
        foreach ((string key, object? value) in row) copy[key] = value;
        return copy;
    }
}
