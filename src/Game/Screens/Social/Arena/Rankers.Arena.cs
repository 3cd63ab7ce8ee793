using Brix.IdleGame;
using Brix.Server;
using Engine;
using Map = Brix.Server.BlackboardNet.Map;

namespace Brix.UI;

// The arena's list also fetches the challengers, leads into a duel, and knows against whom that is fought.
public sealed partial class Rankers
{
    /// <summary>The product of the shop.</summary>
    private const string Tickets = "use_entry";

    private string targetUser = "";
    private long targetScore, targetLocalEpoch;

    public SceneEvent onNotFoundChallenger { get; } = new();

    /// <summary>
    /// A challenger was chosen on a day that is not settled yet; the duel would cost that day's reward.
    /// </summary>
    public SceneEvent onUnsettledDay { get; } = new();

    /// <summary>The path below "String" of what is said to somebody without a ticket.</summary>
    public static string NoTicket =>
        Purchases.Count(Tickets) < Tables.Of("Shop").Dictionary(Tickets).Long("구입횟수")
            ? "아레나/입장권부족"
            : "아레나/입장권끝";

    public static void OnEntryArena(DictionaryObject enemy, string nickname)
    {
        VS.Instance!.SetEnemy(OtherPlayer.Mended(enemy));
        VS.Instance.Title = nickname;
        AdventureDoor.Enter(BlackboardNet.IDToHex(BlackboardNet.FieldID(Map.Arena, 0, 0)));
    }

    /// <summary>Both heroes of a duel get it, and through them their partners.</summary>
    public static void OnArenaBuff(KeepData? buff) => buff?.Update(Data.Dictionary("Arena/능력치보정", []));

    /// <summary>Has the buff come with a duel's field and go with it. Called at each change of the field.</summary>
    public static void BuffDuels()
    {
        PlayerCharacter.onCustomBuff -= OnArenaBuff;
        if (BlackboardNet.FieldMap(WorldScene.Flow!.Destination) != Map.Arena) return;
        PlayerCharacter.onCustomBuff += OnArenaBuff;
    }

    /// <param name="onFinish">Runs once they are stored; never without an answer.</param>
    public void UpdateChallengers(Action? onFinish = null) => Ask("Challengers", null, reply =>
    {
        Data.Root["Challengers"] = ListToDictionary(reply.List("Challengers", true));
        onFinish?.Invoke();
    });

    public void EntryArena(Ranker ranker)
    {
        targetLocalEpoch = Web.Timer.LocalEpoch;
        if (BlackboardNet.IsAnotherDay(targetLocalEpoch, Player.User.Dictionary("아레나").Long("시간", targetLocalEpoch)))
        {
            onUnsettledDay.Raise();
            return;
        }
        if (Q5.Field.Instance!.FieldMap != Map.Stage) Toast.Refuse(Words.Of("설명/진행중_맵_오픈불가"));
        else if (Player.User.Long("입장권") <= 0) Toast.Refuse(Words.Of(NoTicket));
        else Challenge(ranker.UserID, ranker.Nickname, ranker.score);
    }

    public void SendArenaShowdown() =>
        Gateway.SendObject("ArenaShowdown", new ListObject { targetLocalEpoch, targetUser, targetScore });

    /// <param name="onFinish">Runs once, when the server has the new season.</param>
    public void SendArenaSeasonStart(long localEpoch, Action? onFinish = null) =>
        Gateway.SendObject("ArenaSeasonStart", localEpoch, webResult: result =>
        {
            if (result.IsSuccess && Alive) onFinish?.Invoke();
        });

    private void Challenge(string id, string nickname, long score)
    {
        targetUser = id;
        targetScore = score;
        PlayerSearch.Ask(id, nickname, result =>
        {
            // A request that failed is sent again, and answers then.
            if (!result.IsSuccess || !Alive) return;
            if (result.data is DictionaryObject { Count: > 0 } enemy) OnEntryArena(enemy, nickname);
            else NotFound(nickname);
        });
    }

    private void NotFound(string nickname)
    {
        PlayerSearch.TellNotFound(nickname);
        onNotFoundChallenger.Raise();
    }
}
