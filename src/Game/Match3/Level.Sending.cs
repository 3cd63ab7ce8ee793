using Brix.Server;
using Engine;

namespace Brix.Match3;

// What the board tells the rules, and the reserve of new tiles that each of them answers with.
public sealed partial class Level
{
    private readonly List<string> usedItems = [];
    private ListObject reserveDropTiles = [];
    private int dropIndex;
    private bool refused, opensAnew;

    /// <summary>The player's swaps that the rules have not charged yet.</summary>
    public int UnsentSwaps => tileActions?.Swaps ?? 0;

    internal TileActions Unsent => tileActions;

    public ListObject ReserveDropTiles
    {
        set
        {
            reserveDropTiles = value;
            dropIndex = 0;
        }
    }

    /// <summary>After the last tile of the reserve comes its first, as the rules count.</summary>
    public Tile? OnDropTile() => indexToTiles[reserveDropTiles.Int(dropIndex++ % reserveDropTiles.Count)];

    public void AdsBooster(string adName) => Press.Send("Match3Ads", adName);

    /// <summary>An item lies on the board: it is taken from the stock together with what it clears.</summary>
    public void ItemUsed(string tileKey) => usedItems.Add(tileKey);

    /// <summary>Whoever has the board before him has opened it, also on a day that begins now.</summary>
    public void CountAsOpened()
    {
        opensAnew = true;
        // Not within the call that has changed the day.
        SceneLoop.Current.Post(SendOpening);
    }

    public void SendActions()
    {
        if (tileActions.Actions.Count == 0) return;
        Send(gateway =>
        {
            // Cleared before the changes are announced, or their listeners would count the swaps twice.
            gateway.EnqueueObject("Match3Action", tileActions.Actions, result =>
            {
                tileActions.Clear();
                TakeReserve(result);
            });
            foreach (string item in usedItems) gateway.EnqueueObject("Match3Item", item);
            usedItems.Clear();
            gateway.SendQueue();
        });
    }

    private void OnStayTiles()
    {
        if (Shuffle) return;
        onStayTiles.Raise(true);
        SendActions();
        SendOpening();
    }

    /// <summary>At rest, for tiles that have not been sent are of the old reserve.</summary>
    private void SendOpening()
    {
        if (!opensAnew || board is null || Shuffle || !Blackboard.IsAllStayTiles) return;
        opensAnew = false;
        Send(gateway => gateway.SendObject("Match3Start", null, TakeReserve));
    }

    private void OnActiveTiles()
    {
        if (!Shuffle) onStayTiles.Raise(false);
    }

    private void OnShuffle(Queue<(int From, int To)>? moves)
    {
        if (moves is null) return;
        SendActions();
        var pairs = new ListObject(moves.SelectMany(move => (object[])[move.From, move.To]));
        Send(gateway => gateway.SendObject("Match3Shuffle", pairs, TakeReserve));
    }

    private void OnReset(string?[] keys)
    {
        SendActions();
        Send(gateway => gateway.SendObject("Match3Reset", new ListObject(keys), TakeReserve));
    }

    private void TakeReserve(MethodResult result) => ReserveDropTiles = (ListObject)result.Return!;

    /// <summary>
    /// A refusal must not cut short the step that the battle shares. The board is then opened anew from the saved one.
    /// </summary>
    private void Send(Action<ApiGateway> request)
    {
        if (refused) return;
        try
        {
            request(ApiGateway.Instance!);
        }
        catch (Hack refusal)
        {
            Log.Error(refusal, Object);
            tileActions.Clear();
            refused = true;
            Run(Reopen());
        }
    }

    private IEnumerator<Wait?> Reopen()
    {
        yield return null;
        if (!refused) yield break;
        Close();
        Open();
    }
}
