/*
 * Reads the command line, finds the entry or game screen it names, and either runs it in a window
 * or steps it without one and saves a picture. Open and Shoot both work through IShown: they make
 * the window or snapshot first, then let the entry show itself. The exit code is 0 when done, 1
 * with a message for the failures caught here, and 2 with the usage for words that fit no command.
 */
using System.Numerics;
using Engine;
using Engine.Backend;
using Gallery;

const string Usage = """
    Gallery list                       names everything there is to see, and "screen" with each DOOR
    Gallery open NAME                  shows it in a window
    Gallery shot NAME FILE.png         takes a picture of it; needs no display
    Gallery screen DOOR [FILE.png]     the same for a screen of the game, in the game itself; "Main" opens no door
        --size WxH      the window's size
        --at SECONDS    how long it has been running
        --tap X,Y|NAME  taps that place or control first, half a second before the picture; again for more
        --language en   in English
        --player new    as a new player sees the screen, instead of the tester
        --field ID      on that field, as 02000000 for the crystals; the time counts from its opening
        --scale N       larger or smaller by this factor
    """;

try
{
    SortedDictionary<string, IEntry> shelf = Shelf.Read();
    switch (args)
    {
        case ["list"]:
            foreach (string name in shelf.Keys.Concat(GameScreen.Names.Select(door => "screen " + door)))
                Console.WriteLine(name);
            return 0;
        case ["open", var name, .. var rest]:
            Open(Find(shelf, name), Options.Read(rest));
            return 0;
        case ["shot", var name, var file, .. var rest]:
            Shoot(Find(shelf, name), file, Options.Read(rest));
            return 0;
        case ["screen", var door, .. var rest]:
            // Disposed once the window closes, the picture is saved or either fails, since Dispose
            // removes the game's files.
            using (var screen = new GameScreen(door))
            {
                // The file is optional: a first word that doesn't begin with -- is taken as the
                // picture, and the options start after it.
                if (rest is [var picture, ..] && !picture.StartsWith("--", StringComparison.Ordinal))
                    Shoot(screen, picture, Options.Read(rest.AsSpan(1)));
                else Open(screen, Options.Read(rest));
            }
            return 0;
        default:
            Console.Error.WriteLine(Usage);
            return 2;
    }
}
catch (Exception e) when (e is FormatException or KeyNotFoundException or BackendFault or IOException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}

static IEntry Find(SortedDictionary<string, IEntry> shelf, string name) =>
    shelf.TryGetValue(name, out IEntry? entry)
        ? entry
        : throw new KeyNotFoundException($"There is nothing called \"{name}\": \"Gallery list\" names what there is.");

static void Open(IShown entry, Options options)
{
    (int width, int height) = options.For(entry);
    using var window = new Window(entry.Name, width, height);
    entry.Show(options);
    window.Run(TimeProvider.System);
}

static void Shoot(IShown entry, string file, Options options)
{
    (int width, int height) = options.For(entry);
    using Snapshot snapshot = Snapshot.Open(width, height);
    entry.Show(options);
    // In two strides: only a drawn frame aims the camera, by which the last numbers of a fight find their places.
    float seconds = options.At ?? entry.At, last = MathF.Min(seconds, .6f);
    // A time of 1 runs as .4 and then .6; a time of .5 skips this first stride.
    if (seconds > last) snapshot.Advance(seconds - last);
    snapshot.Advance(last);
    foreach (string tap in options.Taps)
    {
        // Places count down from the top, input up from the bottom: 200 in a picture 1920 high
        // becomes 1720. A name is looked up only now, so it may be a control that an earlier tap
        // brought up.
        Vector2 at = Options.ReadPlace(tap) is { } place
            ? new(place.X, height - place.Y)
            : HitTest.MiddleOf(Play.SteppedGame.Live(tap)?.Object
                ?? throw new KeyNotFoundException($"No control \"{tap}\" can be tapped now."));
        foreach (InputKind kind in (ReadOnlySpan<InputKind>)
        [
            InputKind.PointerMove, InputKind.PointerDown, InputKind.PointerUp,
        ])
        {
            Input.Feed(new(kind, Position: at));
            snapshot.Advance(.1f);
        }
        // With the .1 after PointerUp this makes the half second that the usage names; one tap
        // adds .7 seconds in all to the time asked for.
        snapshot.Advance(.4f);
    }
    snapshot.Take().SavePng(file);
}
