namespace Brix;

/// <summary>All rules that light red dots, each with its path. No two share one.</summary>
internal sealed class RulesFixture : Fixture
{
    public override void Install(MainScreen main) => main.Keep(nameof(Notifies)).Add<Notifies>(host => host.notifies = All());

    private static Notify[] All() =>
    [
        new NotifyFiefdom(),
    ];
}
