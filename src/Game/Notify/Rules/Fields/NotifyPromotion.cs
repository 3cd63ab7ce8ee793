using Brix.Server;

namespace Brix;

/// <summary>Lights when the next promotion may be tried.</summary>
public sealed class NotifyPromotion : WatchingNotify
{
    protected override IEnumerable<string> Watched =>
        ["User/승급진행", "User/퀘스트레벨", .. PathsOfConditions(RowsOf(Tables.Of("Promotion")))];

    protected override void Evaluate()
    {
        DictionaryReader next = Tables.Of("Promotion").Dictionary($"{Player.User.Long("승급진행")}");
        IsBroadcast = next.IsValid && BlackboardNet.Conditions(next.List("조건"));
    }
}
