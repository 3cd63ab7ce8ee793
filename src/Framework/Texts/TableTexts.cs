using System.Globalization;
using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>Gives parts of the kit their words from the text tables.</summary>
public static class TableTexts
{
    /// <summary>
    /// From now on the part's text is the one at a path such as "String/화면/버튼/확인", in the player's language.
    /// </summary>
    public static SceneObject Saying(this SceneObject part, string path, params object[] values)
    {
        part.Get(out Label label);
        SceneEvent<string> show = new();
        show.Bind(text =>
            label.Text = values.Length > 0 ? string.Format(CultureInfo.CurrentCulture, text, values) : text);
        TextSerialize.Item item = new(DataReference.Parse(path), show);
        if (label.Object.Get<TextSerialize>() is { } said)
        {
            said.items.Clear();
            said.items.Add(item);
            said.Serialize();
        }
        else
        {
            label.Object.Add<TextSerialize>(t =>
            {
                t.flags = TextSerialize.Flag.Enable | TextSerialize.Flag.언어변화_감지;
                t.items.Add(item);
            });
        }
        return part;
    }
}
