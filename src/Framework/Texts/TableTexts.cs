using System.Globalization;
using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>Gives parts of the kit their words from the text tables.</summary>
public static class TableTexts
{
    /// <summary>The part's text is the one at a path such as "String/화면/버튼/확인", in the player's language.</summary>
    public static SceneObject Saying(this SceneObject part, string path, params object[] values)
    {
        part.Get(out Label label);
        SceneEvent<string> show = new();
        show.Bind(text =>
            label.Text = values.Length > 0 ? string.Format(CultureInfo.CurrentCulture, text, values) : text);
        label.Object.Add<TextSerialize>(t =>
        {
            t.flags = TextSerialize.Flag.Enable | TextSerialize.Flag.언어변화_감지;
            t.items.Add(new(DataReference.Parse(path), show));
        });
        return part;
    }
}
