namespace Engine;

public sealed partial class InputField
{
    protected internal override bool OnKey(in InputEvent e)
    {
        if (!Usable) return false;
        string text = e.Text;
        switch (e.Kind)
        {
            case InputKind.Composition: Edit(() => _edit.Compose(text)); return true;
            case InputKind.Text:
                Edit(() => _edit.Insert(text));
                if (_sendWhenComposed) Send();
                return true;
            case InputKind.KeyUp when e.Key is Key.Escape or Key.Back:
                // The first press of the back key ends typing, the next one closes what the field stands in.
                EventSystem.Current!.Focus = null;
                Input.TakeBack();
                return true;
            case InputKind.KeyDown: return OnKeyDown(e);
            default: return false;
        }
    }

    private bool OnKeyDown(InputEvent e)
    {
        bool shift = e.Modifiers.HasFlag(KeyModifiers.Shift), control = e.Modifiers.HasFlag(KeyModifiers.Control);
        // While a syllable is being composed, the keys belong to it.
        if (_edit.Composition.Length > 0 && e.Key != Key.Enter) return true;
        switch (e.Key)
        {
            case Key.Enter when Lines: Edit(() => _edit.Insert("\n")); return true;
            case Key.Enter:
                if (e.Repeat) return true;
                if (_edit.Composition.Length > 0) _sendWhenComposed = true;
                else Submit();
                return true;
            case Key.Backspace: Edit(() => _edit.Erase(word: control)); return true;
            case Key.Delete: Edit(() => _edit.Erase(forward: true, word: control)); return true;
            case Key.Left: Edit(() => _edit.Left(shift, control)); return true;
            case Key.Right: Edit(() => _edit.Right(shift, control)); return true;
            case Key.Home: Edit(() => _edit.Move(LineEnd(-1), shift)); return true;
            case Key.End: Edit(() => _edit.Move(LineEnd(1), shift)); return true;
            case Key.Up or Key.Down when Lines: Edit(() => _edit.Move(OtherLine(e.Key == Key.Up ? -1 : 1), shift)); return true;
            case Key.A when control: Edit(_edit.SelectAll); return true;
            case Key.C when control: Copy(); return true;
            case Key.X when control:
                Copy();
                if (_edit.HasSelection) Edit(() => _edit.Insert(""));
                return true;
            case Key.V when control: Edit(() => _edit.Insert(Clipboard.Text)); return true;
            case Key.Space: return true;
            default: return false;
        }
    }

    private void Copy()
    {
        if (_edit.HasSelection) Clipboard.Text = _edit.Selected;
    }

    private int LineEnd(int way)
    {
        string text = _edit.Text;
        if (way > 0) return text.IndexOf('\n', _edit.Caret) is >= 0 and var end ? end : text.Length;
        return _edit.Caret == 0 ? 0 : text.LastIndexOf('\n', _edit.Caret - 1) + 1;
    }

    private int OtherLine(int way)
    {
        (System.Numerics.Vector2 foot, float height) = Label.Layout.CaretAt(_edit.Caret);
        float middle = foot.Y + height / 2 - way * height;
        return middle > 0 ? 0 : middle < -Label.Layout.Size.Y ? _edit.Text.Length : Label.Layout.IndexAt(new(foot.X, middle));
    }
}
