using System.Globalization;
using Engine;

namespace Brix;

public sealed partial class QuestItem
{
    /// <summary>Names what this quest unlocks next: a partner, else an awakening, else a palace.</summary>
    public void UpdateAppearance()
    {
        long reached = QuestInfo.Long(Reached);
        (string? text, string? face) = PartnerHint(reached) ?? (AwakeningHint(reached) ?? PalaceHint(reached), null);
        appearance.Active = text is not null;
        if (text is null) return;

        appearance.GetBelow<Label>(inactive: true)!.Text = text;
        SceneObject icon = appearance.Find("Icon")!;
        icon.Active = face is not null;
        if (face is not null) icon.Get<Image>()!.Sprite = SpriteAtlasLoader.GetSprite(face);
    }

    private static long LevelOf(DataCondition condition) =>
        long.TryParse(condition.SrcText, CultureInfo.InvariantCulture, out long level)
            ? level
            : throw new InvalidDataException($"The condition on {condition.DesData.FullPath} names no level.");

    /// <summary>Its level isn't left behind, nor has it opened already what it stands for.</summary>
    private static bool IsAhead(DataCondition condition, long reached) =>
        LevelOf(condition) >= reached && !condition.True;

    private (string? Text, string? Face)? PartnerHint(long reached)
    {
        DictionaryReader characters = Tables.Of("Characters");
        foreach (string name in characters.Keys)
        {
            DataCondition? condition =
                characters.Dictionary(name).List("조건").OfType<DataCondition>().FirstOrDefault(IsOwn);
            if (condition is not null && IsAhead(condition, reached))
                return (Words.Of("설명/퀘스트동료등장레벨", condition.SrcText), "Icon/Character" + name);
        }
        return null;
    }

    private string? AwakeningHint(long reached) =>
        NextStep(Tables.Of("Partner").List("각성_조건"), reached) is var (step, level)
            ? Words.Of("설명/각성퀘스트", level, step)
            : null;

    private string? PalaceHint(long reached)
    {
        DictionaryReader steps = Tables.Of("Fiefdom").Dictionary("왕궁").Dictionary("조건");
        return NextStep(steps.Values, reached) is var (step, level)
            ? Words.Of("설명/건설퀘스트", level, DataReference.Parse($"Fiefdom/왕궁/이름/{step}").Get(""))
            : null;
    }

    /// <summary>The first step, counted from 1, that waits for a level of this quest.</summary>
    private (int Step, long Level)? NextStep(IEnumerable<object?> steps, long reached)
    {
        foreach ((int position, object? step) in steps.Index())
        {
            IEnumerable<object?> conditions = step as ListObject ?? [step];
            foreach (DataCondition condition in conditions.OfType<DataCondition>())
                if (IsOwn(condition) && IsAhead(condition, reached)) return (position + 1, LevelOf(condition));
        }
        return null;
    }

    private bool IsOwn(DataCondition condition) =>
        condition.DesData.Keys is ["User", "퀘스트레벨", var quest, ..] && quest == Object.Name;
}
