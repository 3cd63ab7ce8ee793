namespace Engine;

/// <summary>Raises its event when it is clicked, touched, or pressed by keyboard.</summary>
public class Button : Selectable, IPointerClick, ISubmit
{
    public SceneEvent Clicked { get; } = new();

    /// <summary>Raises the event from code, whatever state the button is in.</summary>
    public void Click() => Clicked.Raise();

    public virtual void OnPointerClick(PointerEvent pointer) => OnSubmit();

    public virtual void OnSubmit() => Use();

    /// <summary>Does what a press does, with its sound.</summary>
    public void Use()
    {
        if (!Usable) return;
        int answers = Audio.Answers;
        Clicked.Raise();
        BeHeard(answers);
    }
}
