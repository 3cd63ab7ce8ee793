namespace Brix;

/// <summary>Lets the partners' tab show the guide's dot while it asks for a contract.</summary>
internal sealed class PartnersFixture : Fixture
{
    public override void Install(MainScreen main) => main.Control("Partners").Dotted(PartnersDoor.GuideToContract);
}
