namespace Engine;

/// <summary>Hands a text on to other people.</summary>
public interface IShare
{
    /// <param name="completed">Told once whether the text was handed on.</param>
    void Share(string text, Action<bool>? completed = null);
}

/// <summary>A desktop has no sheet for it: the text goes to the clipboard.</summary>
internal sealed class ClipboardShare : IShare
{
    public void Share(string text, Action<bool>? completed = null)
    {
        Clipboard.Text = text;
        completed?.Invoke(true);
    }
}
