namespace Brix;

/// <summary>
/// A rule that watches the player's data and turns red-dot paths on and off. A <see cref="Notifies"/> drives it:
/// <see cref="Initialize"/>, <see cref="Enable"/> and <see cref="Begin"/>, later only off and on again.
/// </summary>
public abstract class Notify
{
    private DataReference path;

    /// <summary>Its red-dot path. A rule with a dot for each item has the key "{Name}" in it.</summary>
    public DataReference target { get => path; init => path = value; }

    /// <summary>What was last told through this flag; the registry hears only its changes.</summary>
    public bool IsBroadcast
    {
        get;
        set
        {
            if (field != value) Broadcast(field = value);
        }
    }

    public virtual void Initialize() { }

    public virtual void Enable() { }

    public virtual void Disable() { }

    public virtual void Begin() { }

    /// <summary>The player leaves the game scene: ends what goes on while the rule is disabled.</summary>
    public virtual void End() { }

    public void Broadcast(bool on) => Notifications.Instance?.Turn(on, path.Keys);

    /// <summary>Turns the dot off, and on again if the test holds: it is heard anew each time.</summary>
    protected void BroadcastAnew(bool on)
    {
        IsBroadcast = false;
        IsBroadcast = on;
    }

    /// <summary>Tells of one item, whose key takes the place of "{Name}".</summary>
    protected void Broadcast(string item, bool on) => Broadcast(ref path, item, on);

    protected static void Broadcast(ref DataReference path, string item, bool on)
    {
        path.Restore();
        path.Replace("{Name}", item);
        Notifications.Instance?.Turn(on, path.Keys);
    }
}
