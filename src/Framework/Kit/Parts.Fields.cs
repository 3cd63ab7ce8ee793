using Engine;

namespace Brix.Kit;

public static partial class Parts
{
    /// <summary>A field to type in; Enter hands over the line.</summary>
    public static SceneObject Field(
        string placeholder, Action<string>? submitted = null, int limit = 0, TextKind kind = TextKind.Heading)
    {
        SceneObject text = Text("", kind).Heavy(false).Plain().Unbroken().Cover();
        SceneObject hint =
            Text(placeholder, kind, Look.Color.TextOff).Heavy(false).Unbroken().Cover().Named("Placeholder");
        SceneObject window = Layers(hint, text).Named("Window").Cover(new(kind == TextKind.Body ? 26 : 34, 8));
        window.Add<ClipArea>();
        SceneObject field = Framed("well", "Field", window).Height(96);
        field.Add<FocusRim>();
        InputField input = field.Add(new InputField
        {
            Label = text.Get<Label>()!,
            Placeholder = hint,
            Limit = limit,
            CaretColor = Look.Color.Gold,
            SelectionColor = Look.Color.Night5,
        });
        if (submitted != null) input.Submitted.Bind(submitted);
        return field;
    }
}
