using Engine;

namespace Brix.Match3;

/// <summary>Tells the moves that are left on the dock's door, and has the board ready for its first opening.</summary>
internal sealed class BoardFixture : Fixture
{
    public override void Install(MainScreen main)
    {
        main.Keep("BoardDoor").Add<Caption>(caption => caption.Text = main.Caption(BoardDoor.Id));

        // PERF: a hundred views, their pictures and the sheet are too much for the frame in which the player opens it.
        ListObject size = Data.Root.Dictionary("Match3", true).List("Size", true);
        Manager.Instance!.Reserve(size.Int(0) * size.Int(1));
        _ = Manager.Instance.Floor?.Sprite?.Texture;
        Doors.Get<Level>(BoardDoor.Id);
    }

    private sealed class Caption : Component
    {
        private static readonly string[] counter = ["User", "매치3", "이동횟수"];

        public Label Text { get; set; } = null!;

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

        private void OnData(object? value) => Write();

        private void Write() => Text.Text = $"{Words.Of("화면/글/남은이동")} {Numbers.Short(MovesLeft.Counter)}";
    }
}
