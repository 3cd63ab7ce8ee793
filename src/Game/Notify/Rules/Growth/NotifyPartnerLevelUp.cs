using Brix.Server;

namespace Brix;

/// <summary>A dot for each partner who has points to spend, or whose next level the shared experience pays.</summary>
public sealed class NotifyPartnerLevelUp : WatchingNotify
{
    private const int TotalLevel = 0, Points = 1;

    private readonly HashSet<string> leverUpPartners = [];
    private ListReader levelupTable;

    protected override IEnumerable<string> Watched => ["User/동료정보", "User/동료경험치"];

    public override void Initialize() => levelupTable = Tables.Of("Partner").List("레벨_경험치");

    protected override void Evaluate()
    {
        DictionaryReader partners = Player.User.Dictionary("동료정보");
        foreach (string id in partners.Keys)
        {
            bool on = CanGrow(partners.List(id));
            if (on ? leverUpPartners.Add(id) : leverUpPartners.Remove(id)) Broadcast(id, on);
        }
    }

    private bool CanGrow(ListReader partner)
    {
        if (partner.Long(Points) > 0) return true;
        int level = BlackboardNet.TotalLv2GradeLv(partner.Int(TotalLevel), Tables.Of("Partner").Int("최대_레벨")).Level;
        return level < levelupTable.Count && Player.User.Long("동료경험치") >= levelupTable.Long(level);
    }
}
