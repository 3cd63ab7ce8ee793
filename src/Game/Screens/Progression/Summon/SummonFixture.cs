using Brix.Server;

namespace Brix.Q5;

/// <summary>Lets the tab of the summoning show the guide's dots.</summary>
internal sealed class SummonFixture : Fixture
{
    public override void Install(MainScreen main) =>
        main.Control("Summon").Dotted([.. BlackboardNet.Inventories.Select(SummonDoor.GuideDot)]);
}
