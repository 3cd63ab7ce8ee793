using Brix.Server;
using Engine;

namespace Brix.Match3;

/// <summary>
/// Tells the moves that are left on the dock's door, has them refilled over the day, and the board ready for its first
/// opening.
/// </summary>
internal sealed class BoardFixture : Fixture
{
    public override void Install(MainScreen main)
    {
        main.Keep("BoardDoor").Add<Caption>();
        main.Keep("BoardRefill").Add<Refill>();
        main.Keep("BoardRehearsal").Add<Rehearsal>();
    }

    public static void Tell(long moves) =>
        MainScreen.Instance?.Caption(BoardDoor.Id).Text = $"{Words.Of("화면/글/남은이동")} {Numbers.Short(moves)}";

    private sealed class Rehearsal : Component
    {
        protected override void OnStarted() => Doors.Get<Level>(BoardDoor.Id).Rehearse();
    }

    private sealed class Refill : Component
    {
        private static readonly Wait second = new Wait.RealSeconds(1);

        protected override void OnStarted() => Run(Watch());

        private static IEnumerator<Wait?> Watch()
        {
            while (true)
            {
                // Moves that aren't counted yet leave room for new ones.
                if (BlackboardNet.IsBoardRefillDue(Player.User.Dictionary("매치3"), Web.Timer.Epoch)
                    && Doors.Get<Level>(BoardDoor.Id).UnsentSwaps == 0) Press.Enqueue("Match3Refill");
                yield return second;
            }
        }
    }

    private sealed class Caption : Component
    {
        private static readonly string[] counter = ["User", "매치3", "이동횟수"];

        protected override void OnEnabled()
        {
            DataUpdateEvent.Add(OnData, counter);
            Setup.Instance?.onChangeLanaguage += Write;
            Write();
        }

        protected override void OnDisabled()
        {
            DataUpdateEvent.Remove(OnData, counter);
            Setup.Instance?.onChangeLanaguage -= Write;
        }

        private static void OnData(object? value) => Write();

        private static void Write() => Tell(Doors.Get<MovesLeft>(BoardDoor.Id).Count);
    }
}
