/*
 * Keeps each skill of the player as an entry with its level under "LV"; having that key, even at
 * 0, is what counts as owning the skill. SkillAcquired creates the key, and Owned demands it
 * before SkillLevelUp or SkillDisassembly changes the level. SkillSlot stores separately which
 * skill stands in which slot of each preset. Both acquiring and placing a skill go through IsOpen.
 */
namespace Brix.Server;

/// <summary>The hero's skills and the slots they stand in.</summary>
internal static class SkillRules
{
    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("SkillAcquired", SkillAcquired),
        ("SkillLevelUp", SkillLevelUp),
        ("SkillDisassembly", SkillDisassembly),
        ("SkillSlot", SkillSlot),
    ];

    private static object? SkillAcquired(ISocket socket)
    {
        string skill = socket.Packet<string>();
        Hack.Check(IsOpen(socket, skill), "스킬 획득 불가!!");
        DictionaryTracer entry = socket.User.Dictionary("스킬", true).Dictionary(skill, true);
        // Acquiring a skill again must not reset the level already paid for.
        if (!entry.ContainsKey("LV")) entry.Set("LV", 0L);
        return null;
    }

    private static object? SkillLevelUp(ISocket socket)
    {
        string skill = socket.Packet<string>();
        DictionaryTracer entry = Owned(socket, skill);
        int level = entry.Int("LV", 0);
        // Priced by the level before the raise: going from 3 to 4 costs the price at 3.
        // SkillDisassembly counts on this.
        socket.User.AddGoods((ListReader)BlackboardNet.SkillUpPrice(Levels(socket, skill), level), true);
        entry.Set("LV", level + 1L);
        return null;
    }

    /// <summary>Gives back every price paid for the skill's levels, then takes the price of the reset.</summary>
    private static object? SkillDisassembly(ISocket socket)
    {
        string skill = socket.Packet<string>();
        DictionaryTracer entry = Owned(socket, skill);
        DictionaryReader levels = Levels(socket, skill);
        // Level 3 gives back the prices at 0, 1 and 2, the same ones that SkillLevelUp looked up.
        for (int level = 0, end = entry.Int("LV", 0); level < end; level++)
            socket.User.AddGoods((ListReader)BlackboardNet.SkillUpPrice(levels, level));
        socket.User.AddGoods(socket.Table("Player").List("스킬초기화"), true);
        entry.Set("LV", 0L);
        return null;
    }

    private static object? SkillSlot(ISocket socket)
    {
        const int mostPresets = 32, mostSlots = 32;
        ListObject presets = socket.Packet<ListObject>();
        Hack.Check(presets.Count <= mostPresets, "스킬 프리셋이 너무 많습니다.");
        ListReader slots = socket.Table("Player").List("스킬_슬롯");
        ListTracer saved = socket.User.List("스킬슬롯", true);
        for (int preset = 0; preset < presets.Count; preset++)
        {
            ListTracer held = saved.List(preset, true);
            ListObject wanted = presets.List(preset, false) ?? [];
            Hack.Check(wanted.Count <= mostSlots, "스킬 슬롯이 너무 많습니다.");
            for (int i = 0; i < wanted.Count; i++)
            {
                string skill = wanted.String(i, "") ?? "";
                // An unchanged slot skips the checks, so a skill that already stands there may
                // stay even if its conditions no longer hold. An empty name clears a slot without
                // them.
                if (skill == held.String(i, "")) continue;
                if (skill.Length > 0)
                {
                    Hack.Check(i < slots.Count && BlackboardNet.Conditions(slots.Dictionary(i).List("조건")),
                        $"{BlackboardNet.Decimal(i)} 슬롯이 활성화되지 않았습니다.");
                    Hack.Check(IsOpen(socket, skill), skill + " 스킬 조건이 충족되지 않았습니다.");
                }
                held.Set(i, skill);
            }
        }
        return null;
    }

    /// <summary>
    /// The name comes from the device, and the Player table also holds entries that are no skills,
    /// such as the slot list; only one with a level table passes.
    /// </summary>
    private static bool IsOpen(ISocket socket, string skill)
    {
        DictionaryReader row = socket.Table("Player").Dictionary(skill);
        return row.ContainsKey("레벨테이블") && BlackboardNet.Conditions(row.List("조건"));
    }

    private static DictionaryReader Levels(ISocket socket, string skill) =>
        socket.Table("Player").Dictionary(skill).Dictionary("레벨테이블");

    private static DictionaryTracer Owned(ISocket socket, string skill)
    {
        DictionaryTracer entry = socket.User.Dictionary("스킬", true).Dictionary(skill, false);
        Hack.Check(entry.ContainsKey("LV"), skill + " 획득하지 않은 스킬!!");
        return entry;
    }
}
