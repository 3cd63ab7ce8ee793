/*
 * Builds the language popup around a single template row, which the Languages component copies for
 * each language when it starts; picking a row sets the language and closes the door.
 */
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.Q5;

/// <summary>The choice of the language, each under its own name.</summary>
internal sealed class LanguagesDoor() : Door("Languages", DoorKind.Popup)
{
    public override bool Kept => false;

    /// <summary>A language's flag and name.</summary>
    public static SceneObject Named() =>
        Line(Look.Space.Gap,
            Icon("flag_ko", 56).Named("Flag"),
            Heading("").Unbroken());

    public override SceneObject Build()
    {
        SceneObject popup = Popup(Words.Of("환경설정/언어"),
            Column(12, SceneObject.Template(Language).Get(out SceneObject template)));

        popup.Add(new Languages { language = template }).onSelected.Bind(() => Doors.Close(Name));
        return popup;
    }

    private static SceneObject Language()
    {
        SceneObject row = Row(
            Named().GrowX(),
            Icon("check", 48, Look.Color.Good).Named("Current"));
        // Languages is looked up at the press, because it joins the popup only after this row is
        // built.
        return row.Clickable(() => row.GetUp<Languages>()!.Select(row));
    }
}
