using Brix.Server;

namespace Brix;

/// <summary>A dot for each of the hero's skills whose next level can be paid.</summary>
public sealed class NotifySkillLvUp : WatchingNotify
{
    protected override IEnumerable<string> Watched => ["User/인벤토리", "User/스킬_강화석", "User/스킬", "User/보석"];

    protected override void Evaluate()
    {
        foreach (string skill in Player.User.Dictionary("스킬").Keys)
        {
            DictionaryReader prices = HeroSkills.Row(skill).Dictionary("레벨테이블");
            int level = HeroSkills.Level(skill);
            Broadcast(skill, level < prices.List("스킬_강화석").Count
                && BlackboardNet.CheckPrice(Player.User, BlackboardNet.SkillUpPrice(prices, level)));
        }
    }
}
