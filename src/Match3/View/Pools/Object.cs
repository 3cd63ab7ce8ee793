using Brix;
using Engine;

namespace MapDesign;

/// <summary>
/// The root of every pooled view of the board. It is free (switched off, waiting in its pool) or live (handed out and
/// listed in <see cref="Objects"/>). What it shows, it learns from the blackboards while it is being handed out.
/// </summary>
public partial class Object : Component
{
    private bool releasing;

    /// <summary>The position id of an effect's cell; -1 for plain views and while it is free.</summary>
    public int id { get; private set; } = -1;

    /// <summary>Raised at each hand-out. Components bind here; what is added runs after them.</summary>
    public SceneEvent onInitialized { get; } = new();

    /// <summary>Added listeners last one life, bound ones stay.</summary>
    public SceneEvent onReleased { get; } = new();

    /// <summary>The board object behind the view has turned into another tile.</summary>
    public Action? onTransmute { get; set; }

    public virtual void Initialize()
    {
        Object.Active = true;
        // Listed first, since a listener may release it at once.
        Objects.Live.Add(this);
        onInitialized.Raise();
    }

    public virtual void Release()
    {
        if (releasing || !Alive || !Object.Active || BehaviourManager.ApplicationQuit) return;
        releasing = true;
        onTransmute = null;
        try
        {
            onReleased.Raise();
        }
        finally
        {
            onReleased.ClearAdded();
            Object.Active = releasing = false;
            id = -1;
            Objects.Live.Remove(this);
        }
    }
}
