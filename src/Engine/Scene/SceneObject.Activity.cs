namespace Engine;

public sealed partial class SceneObject
{
    private bool dying;
    internal bool IsDying => dying;

    /// <summary>Counts changes of the lists of children and components, so that a pass over them can tell.</summary>
    private int changes;

    /// <summary>
    /// Brings the tree to the state that the switches ask for. Hooks run in here may switch, add, move and destroy:
    /// every call leaves the tree settled, and a pass whose lists changed is repeated.
    /// </summary>
    internal void Settle()
    {
        bool active = this.active && !dying && (Parent?.ActiveInHierarchy ?? scene is { Live: true });
        if (active == ActiveInHierarchy) return;
        ActiveInHierarchy = active;
        if (Tag.Length > 0) Scenes.Retag(this, active ? "" : Tag, active ? Tag : "");

        int seen;
        do
        {
            seen = changes;
            for (int i = 0; i < components.Count; i++)
            {
                Component component = components[i];
                component.Settle();
                if (!ActiveInHierarchy) component.EndRoutines();
            }
            for (int i = 0; i < children.Count; i++) children[i].Settle();
        }
        while (seen != changes);
    }

    private void Release()
    {
        while (components.Count > 0)
        {
            Component component = components[0];
            component.Release();
            Forget(component);
        }
        while (children.Count > 0)
        {
            SceneObject child = children[0];
            child.dying = true;
            child.Release();
            child.Detach();
        }
        Alive = false;
    }
}
