using Brix.Server;

namespace Brix;

public sealed partial class Options
{
    private const int SameAsStage = -1, Unread = -1;

    private static readonly Dictionary<SkillPresetType, List<int>> sidePresets = [];
    private static int stagePreset = Unread;

    /// <summary>The skill preset used on stages.</summary>
    public static int 스킬프리셋
    {
        get
        {
            if (stagePreset == Unread) stagePreset = StoredPreset;
            return stagePreset;
        }
        set
        {
            if (value == StoredPreset) return;
            stagePreset = value;
            ApiGateway.Instance!.SendObject("SetStageSkillPreset", value);
        }
    }

    /// <summary>The player has bought that no adverts are shown.</summary>
    public static bool 광고제거 => Player.HasMask(BlackboardNet.UserMask.광고_제거);

    private static int StoredPreset => Player.User.Int("스테이지_스킬프리셋");

    /// <summary>The presets by chapter as they are kept here, −1 where that of the stages is used.</summary>
    public static List<int> GetSkillPresets(SkillPresetType type)
    {
        if (!sidePresets.TryGetValue(type, out List<int>? presets))
        {
            ListReader stored = Player.User.List("사이드_스킬프리셋").List((int)type);
            sidePresets[type] = presets = [.. Enumerable.Range(0, stored.Count).Select(chapter => stored.Int(chapter))];
        }
        return presets;
    }

    public static int GetSideSkillPreset(SkillPresetType type, int chapter)
    {
        List<int> presets = GetSkillPresets(type);
        while (presets.Count <= chapter) presets.Add(SameAsStage);
        return presets[chapter] == SameAsStage ? 스킬프리셋 : presets[chapter];
    }

    public static void SetSideSkillPreset(SkillPresetType type, int chapter, int preset)
    {
        if (preset == GetSideSkillPreset(type, chapter)) return;
        List<int> presets = GetSkillPresets(type);
        presets[chapter] = preset;
        var request = new DictionaryObject
        {
            ["Type"] = (int)type,
            ["스킬프리셋"] = new ListObject(presets.Cast<object?>()),
        };
        ApiGateway.Instance!.SendJson("SetSideSkillPreset", Json.Serialize(request));
    }

    /// <summary>Another account has presets of its own.</summary>
    internal static void ForgetPresets()
    {
        stagePreset = Unread;
        sidePresets.Clear();
    }
}
