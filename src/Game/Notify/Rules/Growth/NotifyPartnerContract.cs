using Engine;
using static Brix.DataConditions;

namespace Brix;

/// <summary>A dot for each character, from the moment in which his conditions hold until he has joined.</summary>
public sealed class NotifyPartnerContract : Notify
{
    private readonly List<(Condition Conditions, PathWatch Joining)> watches = [];

    public override void Begin()
    {
        DictionaryReader characters = Tables.Of("Characters"), held = Player.User.Dictionary("동료정보");
        foreach (string id in characters.Keys)
        {
            DataCondition[] conditions = [.. characters.Dictionary(id).List("조건").OfType<DataCondition>()];
            if (!held.ContainsKey(id) && conditions.Length > 0) Await(id, conditions);
        }
    }

    public override void End()
    {
        foreach ((Condition conditions, PathWatch joining) in watches)
        {
            conditions.Disable();
            joining.Clear();
        }
        watches.Clear();
    }

    private void Await(string id, DataCondition[] conditions)
    {
        var onOpen = new SceneEvent();
        var group = new Condition(ConditionFlags.데이터_변경감지, conditions,
            new ConditionEvent(ConditionEvent.Result.True, onOpen));
        PathWatch joining = null!;
        joining = new(() =>
        {
            joining.Clear();
            Broadcast(id, false);
        });
        onOpen.Bind(() =>
        {
            group.Disable();
            // A product may have brought him before.
            if (Player.User.Dictionary("동료정보").ContainsKey(id)) return;
            Broadcast(id, true);
            joining.Add("User/동료정보/" + id);
        });
        watches.Add((group, joining));
        group.Enable("");
    }
}
