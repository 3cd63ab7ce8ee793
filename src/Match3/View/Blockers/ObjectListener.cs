using Engine;

namespace Brix.Match3;

/// <summary>
/// Hears the events of the object that is current when it is enabled, until it is disabled or the object goes.
/// </summary>
public abstract class ObjectListener : Component
{
    protected BoardObject? current { get; private set; }

    protected abstract void OnEvent(ObjectEvent e);

    protected override void OnEnabled()
    {
        current = Blackboard.Current;
        current?.AddEvent(OnEvent);
        current?.onReleased += Forget;
    }

    protected override void OnDisabled()
    {
        current?.RemoveEvent(OnEvent);
        current?.onReleased -= Forget;
        current = null;
    }

    private void Forget(BoardObject released)
    {
        if (current == released) current = null;
    }
}
