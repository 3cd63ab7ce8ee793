namespace Brix;

/// <summary>Lets the quests and dungeons that open from now on light their dots.</summary>
internal sealed class RowDots : Fixture
{
    public override void Install(MainScreen main) => Notifications.Instance!.OnInitialized();
}
