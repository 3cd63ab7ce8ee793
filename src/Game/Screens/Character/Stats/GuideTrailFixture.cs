namespace Brix;

/// <summary>Lets the hero's tab show the guide's dot whenever one of his pages does.</summary>
internal sealed class GuideTrailFixture : Fixture
{
    public override void Install(MainScreen main) => main.Control("Character").Dotted(
    [
        .. Doors.PagesOf("Character").SelectMany(page => page.Dots)
            .Where(path => path.StartsWith("Guide/", StringComparison.Ordinal)),
    ]);
}
