namespace Brix;

/// <summary>
/// A field takes a moment to come, in which the sheet can be opened again. It closes once more when that field stands,
/// and is back on the next stage.
/// </summary>
internal sealed class AdventureFixture : Fixture
{
    public override void Install(MainScreen main) => WorldScene.Flow!.onOpened.Bind(() =>
    {
        if (Doors.Refusal("Adventure") is null)
        {
            Doors.Return();
            return;
        }
        Doors.Close(nameof(Sweep));
        Doors.Leave("Adventure");
    });
}
