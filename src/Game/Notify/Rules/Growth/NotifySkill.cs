using Brix.Server;

namespace Brix;

/// <summary>
/// Lights while an open slot of the current preset is empty, and the hero knows a skill to put there.
/// </summary>
public sealed class NotifySkill : WatchingNotify
{
    protected override IEnumerable<string> Watched => ["User/LV", "User/스테이지_스킬프리셋", "User/스킬슬롯", "User/스킬"];

    protected override void Evaluate()
    {
        ListReader slots = Player.Table.List("스킬_슬롯", false), preset = HeroSkills.Preset(Options.스킬프리셋);
        bool spare = Player.User.Dictionary("스킬").Keys.Any(skill => !preset.Contains(skill));
        BroadcastAnew(spare && Enumerable.Range(0, slots.Count).Any(IsVacant));

        bool IsVacant(int slot) =>
            BlackboardNet.Conditions(slots.Dictionary(slot).List("조건")) && preset.String(slot, "") == "";
    }
}
