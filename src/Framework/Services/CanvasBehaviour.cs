using Engine;

namespace Brix;

/// <summary>Lets a scene bind toasts, dialogs and clicks on a background without code of its own.</summary>
public sealed class CanvasBehaviour : Component
{
    public enum Type { BackgroundClick }

    public readonly record struct Event(Type type, SceneObject target, SceneEvent onEvent);

    public List<Event> events { get; init; } = [];

    public void ToastMessage(string text) => Toast.Show(text);
    public void ToastMessageWithTable(string path) => Toast.Show(Data.String(path, ""));

    public void DialogConfirmWithTable(string path) =>
        DialogWindow.Show(new("", Data.String(path, ""), DialogFlag.Close | DialogFlag.Confirm));

    protected override void OnEnabled()
    {
        foreach ((Button background, SceneEvent onEvent) in Backgrounds()) background.Clicked.Add(onEvent.Raise);
    }

    protected override void OnDisabled()
    {
        foreach ((Button background, SceneEvent onEvent) in Backgrounds()) background.Clicked.Remove(onEvent.Raise);
    }

    private IEnumerable<(Button, SceneEvent)> Backgrounds()
    {
        foreach (Event e in events)
            if (e.type == Type.BackgroundClick && e.target.Get<Button>() is { } button)
                yield return (button, e.onEvent);
    }
}
