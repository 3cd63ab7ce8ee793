using Brix.Server;
using Brix.UI;
using Engine;

namespace Brix.Q5;

/// <summary>
/// The arena's window. When it opens it settles the player's day: his first season begins, or he is paid for his place
/// of the last day or season. Then it shows ranking, tickets and the time that is left.
/// </summary>
public sealed class ArenaPopup : Component
{
    private const int ResultPopup = 0;

    private float scrolled;
    private Routine? settling;

    public required Label TiemrTxt { get; init; }
    public required Label TickTxt { get; init; }
    public required Rankers rankers { get; init; }

    /// <summary>What is hidden while a profile is open.</summary>
    public required SceneObject obj { get; init; }

    /// <summary>The door of the profile.</summary>
    public string userWindow { get; set; } = "Profile";

    public required AddressableSpawn Spawn { get; init; }

    /// <summary>The server has told the player's place.</summary>
    public SceneEvent onRanked { get; } = new();

    /// <summary>A season has begun, with other points for all.</summary>
    public SceneEvent onSeason { get; } = new();

    private static DictionaryReader Record => Player.User.Dictionary("아레나");

    public void RankingUpdate()
    {
        rankers.UpdateRanking(onRanked.Raise);
        ArenaTick(null);
    }

    public void OnUserWindowOpen()
    {
        scrolled = rankers.items.View.VerticalPosition;
        obj.Active = false;
    }

    public void ArenaTick(object? _) => TickTxt.Text = $"{Player.User.Long("입장권")}/{Tables.Of("Arena").Long("입장권_충전")}";

    public void SettleDay()
    {
        long settled = Record.Long("시간"), now = Web.Timer.LocalEpoch;
        if (settled == 0) Press.Enqueue("ArenaSeasonStart", now, _ => RankingUpdate());
        else if (!BlackboardNet.IsAnotherDay(now, settled)) RankingUpdate();
        else
        {
            if (!Rankers.IsUnderWay) rankers.UpdateRanking();
            Stop(settling);
            settling = Run(RewardOnceRanked());
        }
        ApiGateway.Instance!.SendQueue();
    }

    protected override void OnCreated() => TiemrTxt.Object.CountingDown(ArenaWeek.End);

    protected override void OnEnabled()
    {
        obj.Active = true;
        SettleDay();
        ArenaTick(null);
        DataUpdateEvent.Add(ArenaTick, "User", "입장권");
        Setup.Instance?.onChangeLanaguage += RankingUpdate;
    }

    protected override void OnDisabled()
    {
        DataUpdateEvent.Remove(ArenaTick, "User", "입장권");
        Setup.Instance?.onChangeLanaguage -= RankingUpdate;
    }

    protected override void OnLateFrame(float delta)
    {
        if (obj.Active || Doors.IsOpen(userWindow)) return;
        obj.Active = true;
        rankers.UpdateRanking(() =>
        {
            rankers.items.View.VerticalPosition = scrolled;
            onRanked.Raise();
        });
        ArenaTick(null);
    }

    /// <summary>
    /// The others have moved on since the player last heard of his place. He is paid for the one that the page shows.
    /// </summary>
    private IEnumerator<Wait?> RewardOnceRanked()
    {
        while (Rankers.IsUnderWay) yield return null;
        long now = Web.Timer.LocalEpoch;
        Reward(seasonEnded: ArenaWeek.Number(Record.Long("시간")) < ArenaWeek.Number(now), now);
        ApiGateway.Instance!.SendQueue();
    }

    private void Reward(bool seasonEnded, long now) =>
        Press.Enqueue("ArenaReward", new ListObject { seasonEnded ? "시즌보상" : "일일보상", now }, _ =>
        {
            long place = Record.Long("랭킹", -1);
            if (!seasonEnded) ShowResult(isday: true, place);
            else rankers.SendArenaSeasonStart(now, () =>
            {
                ShowResult(isday: false, place);
                onSeason.Raise();
            });
        });

    private void ShowResult(bool isday, long place)
    {
        if (place >= 0) Spawn.Arriving<ArenaResult>(ResultPopup).SetData(isday, place);
        RankingUpdate();
    }
}
