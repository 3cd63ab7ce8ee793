using Brix.Server;

namespace Brix;

/// <summary>Lights while the gem board has all the moves that it can hold, for further ones would be lost.</summary>
public sealed class NotifyBoard : WatchingNotify
{
    protected override IEnumerable<string> Watched => ["User/매치3"];

    protected override void Evaluate()
    {
        DictionaryReader board = Player.User.Dictionary("매치3");
        IsBroadcast = board.Long("이동횟수") >= BlackboardNet.BoardMoves(Tables.Of("Match3"), board);
    }
}
