using Engine;

namespace Brix.IdleGame;

/// <summary>Tells when a creature enters and leaves the state of a name, whichever graph it runs.</summary>
public sealed class StateEvent(string name)
{
    public string name { get; } = name;
    public SceneEvent onEnter { get; } = new();
    public SceneEvent onExit { get; } = new();

    /// <summary>The running state that is listened to.</summary>
    public FSMState? State
    {
        get;
        set
        {
            if (field == value) return;
            if (field is not null)
            {
                field.onEnter -= onEnter.Raise;
                field.onExit -= onExit.Raise;
            }
            field = value;
            if (value is null) return;
            value.onEnter += onEnter.Raise;
            value.onExit += onExit.Raise;
        }
    }

    public void Release()
    {
        onEnter.ClearAdded();
        onExit.ClearAdded();
    }
}
