using Engine;

namespace Brix;

/// <summary>Lets a scene bind toasts to its buttons.</summary>
public sealed class LocalCanvas : Component
{
    public List<DataReference> messages { get; init; } = [];

    public void Message(int index)
    {
        if (messages[index].Value is string text) Toast.Show(text);
    }

    public void Message(string text) => Toast.Show(text);
    public void ToastMessage(int index) => Message(index);
    public void ToastMessage(string text) => Message(text);
}
