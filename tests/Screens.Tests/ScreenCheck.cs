using System.Numerics;
using System.Text.RegularExpressions;
using Brix;
using Brix.Kit;
using Engine;

namespace Game.Tests;

/// <summary>Looks at a screen as it stands, and says what a player would find wrong with it.</summary>
internal static partial class ScreenCheck
{
    /// <summary>Pixels of the window by which something may stick out.</summary>
    private const float Slack = 1.5f;

    private static Rect Window => new(0, 0, Screen.Width, Screen.Height);

    public static IEnumerable<string> Faults(SceneObject screen) =>
    [
        .. Shown<Label>(screen).Where(label => label.Text.Length > 0)
            .Select(label => Tell(label, Wording(label) ?? Fitting(label))).OfType<string>(),
        .. Shown<Image>(screen).Select(image => Tell(image, Picture(image))).OfType<string>(),
        .. Shown<Selectable>(screen).Select(control => Tell(control, Reach(control))).OfType<string>(),
    ];

    /// <summary>For a state of a screen that only its own test brings about.</summary>
    public static void AssertSound(SceneObject screen)
    {
        if (string.Join('\n', Faults(screen)) is { Length: > 0 } faults) Assert.Fail(faults);
    }

    private static string? Tell(Component part, string? fault) =>
        fault is null ? null : $"{part.Object.Path}{(part is Label label ? $" \"{label.Text}\"" : "")} {fault}";

    private static T[] Shown<T>(SceneObject screen) where T : Component =>
        [.. screen.GetAllBelow<T>().Where(part => part.Enabled && !Around(part.Object).Any(IsFadedOut))];

    private static bool IsFadedOut(SceneObject part) => part.Get<CanvasGroup>() is { Enabled: true, Alpha: <= 0 };

    private static IEnumerable<SceneObject> Around(SceneObject part)
    {
        for (SceneObject? at = part; at is not null; at = at.Parent) yield return at;
    }

    /// <summary>What players have written, their names too, stands in plain labels and may be anything.</summary>
    private static string? Wording(Label label)
    {
        if (!label.Style.Rich) return null;
        string text = label.Text.Replace("한국어", "");
        if (Placeholder().IsMatch(text)) return "shows a place that wasn't filled";
        if (Key().IsMatch(Tags().Replace(text, ""))) return "shows a key";
        return Setup.Instance!.CurrentISO != "ko" && Korean().IsMatch(text) ? "is Korean" : null;
    }

    private static string? Fitting(Label label)
    {
        if (label.Object.GetUp<InputField>() is not null || label.Object.GetUp<MayBeCut>() is not null) return null;
        // The space above and below the letters may stick out.
        float leading = label.Style.Size * MathF.Max(label.Style.LineHeight - 1, 0);
        if (label.Smallest(0) > label.Area.Width + 1 || label.Layout.Size.Y - leading > label.Area.Height + 1)
            return "is cut off";
        if (label.Layout.Lines.Skip(1).Any(line => BeginsWithUnit(label.Layout, line)))
            return "parts a number from its unit";

        float left = label.Layout.Lines.Min(line => line.Left),
            right = label.Layout.Lines.Max(line => line.Left + line.Width);
        float height = label.Layout.Size.Y;
        Rect letters = new(label.Origin + new Vector2(left, leading / 2 - height), new(right - left, height - leading));
        return Holder(label.Object, OnScreen(label.Object, letters)) is { } frame ? $"leaves {frame}" : null;
    }

    private static bool BeginsWithUnit(TextLayout layout, TextLine line) =>
        line.First < layout.Glyphs.Count && PartedUnit().IsMatch(layout.Text, layout.Glyphs[line.First].Index);

    /// <summary>
    /// The first frame that the area sticks out of. Along a list that scrolls it may, and a frame that is pinned may
    /// leave those around it.
    /// </summary>
    private static string? Holder(SceneObject part, Rect area)
    {
        bool across = true, along = true, framed = false, pinned = false;
        foreach (SceneObject at in Around(part))
        {
            if (at.Get<ScrollView>() is { } view)
            {
                across = across && !view.Horizontal;
                along = along && !view.Vertical;
            }
            bool isFrame = at.Get<ClipArea>() is not null
                || at.Get<Image>() is { Enabled: true, Sprite: { } sprite } && sprite.Border != default;
            if (isFrame && !pinned && !Holds(OnScreen(at, at.Rect!.Rect), area, across, along))
                return $"its frame \"{at.Name}\"";
            framed |= isFrame;
            pinned |= framed && at.Get<LayoutItem>() is { Ignored: true };
        }
        return Holds(Window, area, across, along) ? null : "the window";
    }

    private static string? Picture(Image image) =>
        image is { Sprite: null, Material: null } && image.Color == Color.White ? "has no picture" : null;

    private static string? Reach(Selectable control)
    {
        if (!control.Usable
            || Around(control.Object).Any(part => part.Get<CanvasGroup>() is { Enabled: true, Hit: false }))
            return null;
        if (IsInWindow(control) && HitTest.IsOnTop(control.Object)) return null;
        if (!IsInWindow(control.Revealed())) return "is off the window";
        if (HitTest.IsOnTop(control.Object)) return null;
        return $"can't be hit: a tap finds {HitTest.At(HitTest.MiddleOf(control.Object))?.Path ?? "nothing"}";
    }

    private static bool IsInWindow(Selectable control) =>
        Holds(Window, OnScreen(control.Object, control.Object.Rect!.Rect), true, true);

    private static bool Holds(Rect frame, Rect area, bool across, bool along) =>
        (!across || area.X >= frame.X - Slack && area.XMax <= frame.XMax + Slack)
        && (!along || area.Y >= frame.Y - Slack && area.YMax <= frame.YMax + Slack);

    private static Rect OnScreen(SceneObject part, Rect own)
    {
        Canvas canvas = part.GetUp<Canvas>()!;
        Vector2 a = canvas.ToScreen(part.Rect!.ToWorld(new(own.Position, 0)));
        Vector2 b = canvas.ToScreen(part.Rect.ToWorld(new(own.Position + own.Size, 0)));
        return new(Vector2.Min(a, b), Vector2.Abs(b - a));
    }

    [GeneratedRegex(@"\{(\d+|Name)[^}]*\}")]
    private static partial Regex Placeholder();

    [GeneratedRegex(@"\p{L}_\p{L}|\p{L}/\p{L}+/\p{L}|\b(String|User|Icon|Brix|System)[/.]\p{L}")]
    private static partial Regex Key();

    [GeneratedRegex(@"(?<=\d )\G(s|h|min)\b")]
    private static partial Regex PartedUnit();

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tags();

    [GeneratedRegex("[가-힣]")]
    private static partial Regex Korean();
}
