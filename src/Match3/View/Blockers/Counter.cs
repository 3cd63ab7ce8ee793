using System.Globalization;
using Engine;
using MapDesign;

namespace Brix.Match3;

/// <summary>
/// On the view of a blocker that its colour counts down: tells its colour, what is left, when
/// its turn comes and its end.
/// </summary>
public sealed class Counter : Component
{
    private Fsm.IStateDamage? stateDamage;
    private BoardObject? current;
    private ViewObject obj = null!;

    public SceneEvent onCounterActive { get; } = new();
    public SceneEvent<string> onCountUpdate { get; } = new();
    public SceneEvent onDestroy { get; } = new();

    protected override void OnCreated()
    {
        obj = this.View();
        obj.onInitialized.Bind(OnInitialized);
    }

    private void OnInitialized()
    {
        current = Blackboard.Current!;
        int color = current.Tile.GetProperty<Tile.PropertyCounter>(Tile.Property.Name.Counter).color;
        Object.Get<ColorSelecter>()?.SelectColor(color);
        if (current.Fsm.states[(int)Fsm.State.Stay] is Fsm.StayCounter rest)
        {
            rest.onActive += onCounterActive.Raise;
            // One that comes to a board in play has had its turn before it has a view.
            if (rest.Active) onCounterActive.Raise();
        }
        stateDamage = current.Fsm.states[(int)Fsm.State.Destroy] as Fsm.IStateDamage;
        TellCount();
        current.AddEvent(OnObjectEvent);
        current.onReleased += OnReleaseObject;
        obj.onReleased.Add(OnRelease);
    }

    private void OnObjectEvent(ObjectEvent e)
    {
        if (stateDamage is null) return;
        if (e == ObjectEvent.Destroy) onDestroy.Raise();
        else if (e == ObjectEvent.Damage) TellCount();
    }

    private void OnReleaseObject(BoardObject? released)
    {
        current?.RemoveEvent(OnObjectEvent);
        current = null;
        stateDamage = null;
    }

    private void OnRelease()
    {
        current?.onReleased -= OnReleaseObject;
        OnReleaseObject(current);
    }

    private void TellCount()
    {
        if (stateDamage is not null) onCountUpdate.Raise(stateDamage.hp.ToString(CultureInfo.InvariantCulture));
    }
}
