/*
 * Opens the game's doors one after another, resizes the window to each size in windows, and
 * gathers what ScreenCheck finds wrong as lines of text. Look handles one door and its tabs,
 * InEachWindow repeats a check at each size, and Settle lets the screen come to rest before it is
 * judged. A second test opens a door with known faults, to prove that the check itself still sees
 * them.
 */
using Brix;
using Brix.Kit;
using Engine;
using Game.Tests.Screens.Frame;
using static Brix.Kit.Parts;

namespace Game.Tests.Screens;

public sealed class AllScreensTests
{
    /// <summary>
    /// While one screen is being built, this variable of the environment names the doors to look at,
    /// with commas between them.
    /// </summary>
    private const string Only = "LANTERN_PARADE_DOORS";

    /// <summary>
    /// The first size is also the one that InEachWindow goes back to, and the test of the check
    /// keeps only the faults that begin with its width.
    /// </summary>
    private static readonly (int Width, int Height)[] windows = [(540, 960), (1280, 720)];

    [Theory]
    [InlineData(true, "ko")]
    [InlineData(true, "en")]
    [InlineData(false, "ko")]
    [InlineData(false, "en")]
    public void Every_door_opens_on_a_sound_screen(bool isNew, string language)
    {
        using var play = new GamePlay(isNew ? Who.New : Who.Tester, language: language);
        string[]? only = System.Environment.GetEnvironmentVariable(Only)?.Split(',');
        Engine.Scenes.FindAny<Arrivals>()!.Enabled = false;

        // These two are looked at first, before any door is opened over them.
        List<string> faults = [.. InEachWindow(() => [Engine.Scenes.Find("/Main")!, Engine.Scenes.Find("/TopBar")!])];
        foreach (Door door in Doors.All.Where(door => only?.Contains(door.Name) ?? true).ToArray())
            faults.AddRange(Look(door));

        faults.AddRange(play.Troubles);
        // The same fault can turn up under several tabs of a screen, so repeated lines are shown
        // once.
        Assert.True(faults.Count == 0, string.Join('\n', faults.Distinct()));
    }

    [Fact]
    public void The_check_finds_each_kind_of_fault()
    {
        using var play = new GamePlay(language: "en");
        Engine.Scenes.FindAny<Arrivals>()!.Enabled = false;
        Door door = new SampleDoor("Faulty", DoorKind.Popup, () => Popup("Fine",
            Body("Gold {0}"),
            Body("String/Keyword/Gold"),
            Body("골드"),
            Body("달토끼").Plain(),
            Line(0, Body("Far too long a line").Unbroken().Width(100)),
            Line(0, Body("4 s").Width(40)),
            Line(0, Well(Body("Wider than its well").Unbroken()).Width(100)),
            Icon("gold").With<Image>(i => i.Sprite = null),
            Icon("no_such_picture"),
            Body(Words.Of("no/such/text")),
            Secondary("Away").Named("Away").Size(200, 96).Pin(0, 0, -2000),
            Layers(Secondary("Under").Named("Under"), Box(Color.Black).With<Image>(i => i.Hit = true)).Height(96)));
        Doors.Add(door);

        // Each fault of the layout shows in both windows, so only those of one are kept. The
        // troubles of the play come last, and since Zip pairs by place, the order of the expected
        // texts matters as much as their number.
        string[] faults =
            [.. Look(door).Where(fault => fault.StartsWith("540", StringComparison.Ordinal)), .. play.Troubles];

        string[] expected =
        [
            "{0}\" shows a place", "Gold\" shows a key", "골드\" is Korean", "line\" is cut off", "4 s\" parts a number",
            "leaves its frame \"Well\"", "leaves the window",
            "Icon has no picture", "Away is off the window", "Under can't be hit", "no_such_picture", "no/such/text",
        ];
        Assert.True(expected.Length == faults.Length, string.Join('\n', faults));
        Assert.All(expected.Zip(faults), pair => Assert.Contains(pair.First, pair.Second));
    }

    /// <summary>Opens the door, and looks at its screen and at each of its own tabs.</summary>
    private static List<string> Look(Door door)
    {
        Doors.ClosePopups();
        door.OpenSample();
        Settle();
        // A door may stay shut if it gives a reason; without one, that is a fault.
        if (!Doors.IsOpen(door.Name)) return Doors.Refusal(door.Name) is null ? [$"{door.Name} doesn't open."] : [];

        List<string> faults = [.. InEachWindow(Screen)];
        // Copied before the first tab is pressed, because IsOwnTab asks for tabs that are off and
        // pressing changes that. The tab that is on from the start was covered by the look above.
        foreach (Toggle tab in Screen()[0].GetAllBelow<Toggle>().Where(IsOwnTab).ToArray())
        {
            // Pressing an earlier tab may have removed or locked this one.
            if (!tab.Alive || !tab.Usable) continue;
            tab.IsOn = true;
            Settle();
            faults.AddRange(InEachWindow(Screen));
        }
        return faults;

        SceneObject[] Screen() => Doors.ScreenOf(door.Name) is { } screen ? [screen] : [];
    }

    /// <summary>
    /// A tab named after a door is left out, since that door is opened on its own.
    /// </summary>
    private static bool IsOwnTab(Toggle tab) =>
        tab is { IsOn: false, Object.Parent.Name: "Tabs" } && Doors.All.All(door => door.Name != tab.Object.Name);

    /// <summary>
    /// Runs only as its result is read, so callers must read it to the end, or the window keeps the
    /// size it had. The screens are asked for again after each resize, because they may have been
    /// rebuilt.
    /// </summary>
    private static IEnumerable<string> InEachWindow(Func<SceneObject[]> screens)
    {
        foreach ((int width, int height) in windows)
        {
            Resize(width, height);
            foreach (string fault in screens().SelectMany(ScreenCheck.Faults))
                yield return $"{width} x {height}: {fault}";
        }
        Resize(windows[0].Width, windows[0].Height);
    }

    private static void Resize(int width, int height)
    {
        if ((Screen.Width, Screen.Height) == (width, height)) return;
        Screen.Resize(width, height);
        SteppedGame.Pass(1);
        SceneLoop.Current.Advance(SceneLoop.LongestFrame);
    }

    // PERF: a few long frames, of which only the last is drawn, bring a screen to rest as well as many short ones.
    private static void Settle()
    {
        Screen.Minimised = true;
        SteppedGame.Pass(3);
        SceneLoop.Current.Advance(SceneLoop.LongestFrame);
        // Switched back before the last frame, because that is the one to be drawn.
        Screen.Minimised = false;
        SceneLoop.Current.Advance(SceneLoop.LongestFrame);
    }
}
