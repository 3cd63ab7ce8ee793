using Engine;

namespace Brix.Kit;

public static partial class Parts
{
    /// <summary>The one golden button of a panel: the next good step.</summary>
    public static SceneObject Primary(string text, Action? click = null) =>
        Primary(click, Text(text, TextKind.Heading, Look.Color.TextOnGold));

    /// <summary>As <see cref="Primary(string, Action?)"/>, with more than a text on it.</summary>
    public static SceneObject Primary(Action? click, params ReadOnlySpan<SceneObject?> content) =>
        Pressed("button_primary", click, content);

    public static SceneObject Secondary(string text, Action? click = null) =>
        Secondary(click, Text(text, TextKind.Heading));

    public static SceneObject Secondary(Action? click, params ReadOnlySpan<SceneObject?> content) =>
        Pressed("button_secondary", click, content);

    public static bool IsPrimary(this SceneObject button) => button.Get<PressLook>()?.Up == Frame("button_primary");

    /// <summary>A dark square with a sign: close, reset.</summary>
    public static SceneObject SignButton(string icon, Action? click = null)
    {
        SceneObject part = Framed("well", "Sign", Icon(icon, 44).Pin(.5f, .5f).Get(out Image sign))
            .Size(Look.Space.Touch).Clickable(click);
        part.Get<TapLook>()!.Sign = sign;
        // Whoever leafs through pages doesn't wait between two presses.
        return icon is "prev" or "next" ? part.InRuns() : part;
    }

    public static SceneObject Close(Action? click = null) => SignButton("close", click).Named("Close");

    /// <summary>A side button over the battle: a dark square with a picture, its name below.</summary>
    public static SceneObject SideButton(string icon, string name, Action? click = null, Color? color = null)
    {
        SceneObject square = Framed("well", "Picture", Icon(icon, 72).Pin(.5f, .5f)).Size(96);
        square.Get(out Image frame);
        frame.Color = Color.White.WithAlpha(.85f);
        SceneObject button = Column(2,
            Line(0, square).Aligned(.5f, .5f),
            Text(name, TextKind.Small, color).Heavy().Center().Halo().Unbroken()).Named(name);
        button.Add<HitArea>();
        return button.Clickable(click);
    }

    /// <summary>Lets any part be pressed as a whole: a row, a chip, a cell.</summary>
    public static SceneObject Clickable(this SceneObject part, Action? click = null)
    {
        if (part.Get<Graphic>() is { } graphic) graphic.Hit = true;
        else part.Add<HitArea>();
        if (part.Get<PressLook>() is null) part.Add<TapLook>();
        part.Add<FocusRim>();
        Button button = part.Add<ButtonInteractable>(b => b.Sound = PartSound.OfUse("button"));
        if (click != null) button.Clicked.Bind(click);
        return part;
    }

    private static SceneObject Pressed(string frame, Action? click, ReadOnlySpan<SceneObject?> content)
    {
        SceneObject part = Framed(frame, "Button", content).Height(96);
        HorizontalLayout layout = part.Add<HorizontalLayout>(l =>
        {
            l.Spacing = Look.Space.Tight;
            l.Fill = false;
            l.Align = new(.5f);
            l.Margins = new(28, 0);
        });
        part.Add(new PressLook
        {
            Frame = part.Get<Image>()!,
            Content = layout,
            Up = Frame(frame),
            Down = Frame(frame + "_down"),
        });
        part.Clickable(click).Get(out Button button);
        button.Sound = PartSound.OfUse(frame);
        return part;
    }
}
