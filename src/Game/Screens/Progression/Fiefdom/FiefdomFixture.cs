using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.UI;

/// <summary>Gives the fiefdom's tab its countdown, and with it the source of the fiefdom's dots.</summary>
internal sealed class FiefdomFixture : Fixture
{
    public override void Install(MainScreen main)
    {
        SceneObject tab = main.Control(FiefdomDoor.Id);
        // It takes the place of the tab's name, however short the time reads.
        SceneObject timer = Tag("").Named("Timer").Aligned(.5f, .5f).AlongBottom(Look.Space.Tight, 40, 4)
            .Hidden().Get(out Label time);
        CostWatch costs = tab.Add<CostWatch>();
        FiefdomBtn button = tab.Add(new FiefdomBtn { TimerObj = timer, TimerTxt = time, Costs = costs });
        costs.onTurned.Bind(button.LevelUpFiefdom);
        tab.Holding(timer.CountingDown(() => button.UserRemain));
    }
}
