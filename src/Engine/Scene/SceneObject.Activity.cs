namespace Engine;

public sealed partial class SceneObject
{
    private bool _dying;
    internal bool IsDying => _dying;

    /// <summary>Counts changes of the lists of children and components, so that a pass over them can tell.</summary>
    private int _changes;

    /// <summary>
    /// Brings the tree to the state that the switches ask for. Hooks run in here may switch, add, move and destroy:
    /// every call leaves the tree settled, and a pass whose lists changed is repeated.
    /// </summary>
    internal void Settle()
    {
        bool active = _active && !_dying && (Parent?.ActiveInHierarchy ?? _scene is { Live: true });
        if (active == ActiveInHierarchy) return;
        ActiveInHierarchy = active;
        if (Tag.Length > 0) Scenes.Retag(this, active ? "" : Tag, active ? Tag : "");

        int seen;
        do
        {
            seen = _changes;
            for (int i = 0; i < _components.Count; i++)
            {
                Component component = _components[i];
                component.Settle();
                if (!ActiveInHierarchy) component.EndRoutines();
            }
            for (int i = 0; i < _children.Count; i++) _children[i].Settle();
        }
        while (seen != _changes);
    }

    private void Release()
    {
        while (_components.Count > 0)
        {
            Component component = _components[0];
            component.Release();
            Forget(component);
        }
        while (_children.Count > 0)
        {
            SceneObject child = _children[0];
            child._dying = true;
            child.Release();
            child.Detach();
        }
        Alive = false;
    }
}
