using Engine;

namespace Brix;

/// <summary>A red-dot rule that is a component, with a component's life.</summary>
public abstract class INotify : Component
{
    public DataReference target { get; set; }

    /// <summary>What was last told through this flag; the registry hears only its changes.</summary>
    public bool IsBroadcast
    {
        get;
        set
        {
            if (field != value) Broadcast(field = value);
        }
    }

    public void Broadcast(bool on) => Notifications.Instance?.Turn(on, target.Keys);
}
