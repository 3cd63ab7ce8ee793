namespace Brix;

/// <summary>Keeps the calendar pass going from the side button of the passes.</summary>
internal sealed class DayPassFixture : Fixture
{
    public override void Install(MainScreen main) => main.Control("Pass").Add<DayPassBtn>();
}
