/*
 * Runs fifteen damage trials with seed 1 and expects no faults.
 */
namespace Game.Tests.Siege;

public sealed class DamageTests
{
    [Fact]
    public void Damage_to_one_copy_costs_nothing() => Assert.Empty(new DamageRun().Run(15, 1, TextWriter.Null));
}
