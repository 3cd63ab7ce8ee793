namespace Brix;

/// <summary>The guide's way to the wheel begins at the menu.</summary>
internal sealed class RouletteFixture : Fixture
{
    public override void Install(MainScreen main) => main.Control("Menu").Dotted(RouletteDoor.GuideDot);
}
