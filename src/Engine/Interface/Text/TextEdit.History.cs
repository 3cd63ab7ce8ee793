namespace Engine;

public sealed partial class TextEdit
{
    private const int MostSteps = 100;

    private readonly List<Step> done = [], undone = [];
    private int typedTo = -1;

    public void Undo() => Go(done, undone);

    public void Redo() => Go(undone, done);

    /// <summary>
    /// Keeps how things stand before a part takes the place of the selection. Letters typed one after the other are one
    /// step, word by word.
    /// </summary>
    private void Remember(string part)
    {
        if (part.Length == 0 && !HasSelection) return;
        bool goesOn = part.Length == 1 && !char.IsWhiteSpace(part[0]) && !HasSelection && Caret == typedTo;
        typedTo = part.Length > 0 ? SelectionStart + part.Length : -1;
        if (goesOn) return;
        undone.Clear();
        done.Add(new(text, SelectionEnd));
        if (done.Count > MostSteps) done.RemoveAt(0);
    }

    private void Forget()
    {
        done.Clear();
        undone.Clear();
        typedTo = -1;
    }

    private void Go(List<Step> from, List<Step> to)
    {
        if (from.Count == 0) return;
        to.Add(new(text, Caret));
        text = from[^1].Text;
        Move(from[^1].Caret, select: false);
        typedTo = -1;
        from.RemoveAt(from.Count - 1);
    }

    private readonly record struct Step(string Text, int Caret);
}
