using Engine;

namespace Brix.Kit;

public static partial class Parts
{
    /// <summary>Tabs of equal width of which one is on; the first unless another one is.</summary>
    public static SceneObject Tabs(params ReadOnlySpan<SceneObject?> tabs) => Choice(Look.Space.Tight, true, tabs);

    /// <summary>Tabs below tabs, as wide as their names.</summary>
    public static SceneObject SubTabs(params ReadOnlySpan<SceneObject?> tabs) => Choice(Look.Space.Edge, false, tabs);

    public static SceneObject Tab(string text, Action<bool>? changed = null, TextKind kind = TextKind.Body)
    {
        SceneObject tab = Framed("tab_off", text, Text(text, kind).Center().Unbroken().Cover()).Height(80);
        return tab.Switched(changed, (Look.Color.TextMain, Look.Color.TextSoft), tab.Get<Image>(), "tab_on", "tab_off");
    }

    /// <summary>Among many tabs, one with a long name takes the room that it needs from the others.</summary>
    public static SceneObject AsWideAsItsName(this SceneObject tab)
    {
        tab.GetBelow<Label>(inactive: true)!.Object.Get<LayoutItem>()!.Ignored = false;
        tab.Add<HorizontalLayout>(l =>
        {
            l.Margins = new(20, 0);
            l.Align = new(.5f);
        });
        return tab;
    }

    public static SceneObject SubTab(string text, Action<bool>? changed = null)
    {
        SceneObject bar = Box(Look.Color.Gold).Height(7);
        // On the right there is room for a red dot.
        SceneObject tab =
            Column(4, Text(text, TextKind.Body).Center().Unbroken(), bar).Padded(new(12, 0, 28, 0)).Named(text);
        tab.Add<HitArea>(h => h.HitMargin = 12);
        return tab.Switched(changed, (Look.Color.TextMain, Look.Color.TextSoft)).With<ToggleLook>(l =>
            l.Mark = bar.Get<Image>());
    }

    /// <summary>A tab of the bar along the lower edge: a picture above its name, framed only while it is on.</summary>
    public static SceneObject PictureTab(string icon, string text, Action<bool>? changed = null)
    {
        SceneObject tab = Column(0,
            Framed("tab_on", "Frame").Cover().Get(out Image frame),
            Line(0, Icon(icon, 96)).Aligned(.5f, .5f),
            Text(text, TextKind.Body).Center().Unbroken()).Aligned(.5f, .5f).Named(text);
        tab.Add<HitArea>();
        return tab.Switched(changed, (Look.Color.TextMain, Look.Color.TextSoft)).With<ToggleLook>(l => l.Mark = frame);
    }

    /// <summary>On is green with a check; it tells by more than its colour.</summary>
    public static SceneObject Switch(bool on = false, Action<bool>? changed = null)
    {
        SceneObject part = New("Switch").Size(112, 64);
        Image image = part.Add<Image>(i => i.HitMargin = 12);
        part.Switched(changed, (Color.White, Color.White), image, "toggle_on", "toggle_off").Get(out Toggle toggle);
        toggle.SetQuietly(on);
        return part;
    }

    /// <summary>The switch in this part is pressed anywhere on it, its name included.</summary>
    public static SceneObject SwitchedAnywhere(this SceneObject part)
    {
        if (part.Get<Graphic>() is { } graphic) graphic.Hit = true;
        else part.Add<HitArea>();
        part.Add(new SwitchWords { Switch = part.GetBelow<Toggle>(inactive: true)! });
        return part;
    }

    private static SceneObject Choice(float gap, bool even, ReadOnlySpan<SceneObject?> tabs)
    {
        SceneObject line = Line(gap, tabs).Named("Tabs");
        line.Get(out HorizontalLayout layout);
        layout.Even = even;
        ToggleGroup group = line.Add<ToggleGroup>();
        Toggle[] toggles = [.. line.GetAllBelow<Toggle>(inactive: true)];
        foreach (Toggle toggle in toggles) toggle.Group = group;
        if (toggles.Length > 0 && group.On == null) toggles[0].SetQuietly(true);
        return line;
    }

    private static SceneObject Switched(this SceneObject part, Action<bool>? changed,
        (Color On, Color Off) text, Image? frame = null, string on = "", string off = "")
    {
        part.Add(new FocusRim { IsBare = frame is null });
        Toggle toggle = part.Add<ToggleInteractable>(t => t.Sound = PartSound.OfUse(on));
        part.Add<ToggleLook>(l =>
        {
            l.TextOn = text.On;
            l.TextOff = text.Off;
            l.Frame = frame;
            if (frame != null)
            {
                l.On = Frame(on);
                l.Off = Frame(off);
            }
        });
        Font heavy = Letters.Style(TextKind.Body, heavy: true).Font;
        foreach (Label name in part.GetAllBelow<Label>(inactive: true))
            name.Object.Add(new HeavyRoom { Name = name, Heavy = name.Style with { Font = heavy } });
        if (changed != null) toggle.Changed.Bind(changed);
        return part;
    }
}
