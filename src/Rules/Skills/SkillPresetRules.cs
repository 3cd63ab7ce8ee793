/*
 * Saves the player's choice of skill presets in the account: one number for the stages, and for
 * each side field a list with one number per chapter.
 */
namespace Brix.Server;

/// <summary>Which set of skills is used on stages, and in each chapter of the other fields.</summary>
internal static class SkillPresetRules
{
    private const int SideFields = 4;
    private const int MostChapters = 256;

    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("SetSideSkillPreset", SetSideSkillPreset),
        ("SetStageSkillPreset", SetStageSkillPreset),
    ];

    private static object? SetSideSkillPreset(ISocket socket)
    {
        DictionaryObject request = socket.Packet<DictionaryObject>();
        long field = request.Long("Type", -1);
        ListReader presets = request.List("스킬프리셋", false);
        // A missing Type reads as -1 and fails here, before anything is written.
        Hack.Check(field is >= 0 and < SideFields && presets.Count <= MostChapters, "스킬 프리셋 에러!!");
        ListTracer saved = socket.User.List("사이드_스킬프리셋", true).List((int)field, true);
        // Only the positions sent are overwritten: two numbers leave a third saved one as it was.
        for (int i = 0; i < presets.Count; i++) saved.Set(i, presets.Long(i, 0));
        return null;
    }

    private static object? SetStageSkillPreset(ISocket socket)
    {
        socket.User.Set("스테이지_스킬프리셋", socket.Packet<long>());
        return null;
    }
}
