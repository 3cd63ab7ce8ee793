using Brix.Server;

namespace Brix;

/// <summary>
/// A dot for each of the hero's skills whose next level can be paid, and a second path for those of the current preset.
/// </summary>
public sealed class NotifySkillLvUp : WatchingNotify
{
    private DataReference usedPath;

    /// <summary>Its "{Name}" is the skill too. The way to the skills listens to it alone.</summary>
    public DataReference UsedTarget { get => usedPath; init => usedPath = value; }

    protected override IEnumerable<string> Watched =>
        ["User/인벤토리", "User/스킬_강화석", "User/스킬", "User/보석", "User/스테이지_스킬프리셋", "User/스킬슬롯"];

    protected override void Evaluate()
    {
        ListReader preset = HeroSkills.Preset(Options.스킬프리셋);
        foreach (string skill in Player.User.Dictionary("스킬").Keys)
        {
            DictionaryReader prices = HeroSkills.Row(skill).Dictionary("레벨테이블");
            int level = HeroSkills.Level(skill);
            bool payable = level < prices.List("스킬_강화석").Count
                && BlackboardNet.CheckPrice(Player.User, BlackboardNet.SkillUpPrice(prices, level));
            Broadcast(skill, payable);
            Broadcast(ref usedPath, skill, payable && preset.Contains(skill));
        }
    }
}
