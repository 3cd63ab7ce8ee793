using System.Numerics;
using Engine;
using Engine.Backend;
using Gallery;

const string Usage = """
    Gallery list                       names everything there is to see
    Gallery open NAME                  shows it in a window
    Gallery shot NAME FILE.png         takes a picture of it; needs no display
        --size WxH      the window's size
        --at SECONDS    how long it has been running
        --tap X,Y       taps there first, half a second before the picture; again for more
        --scale N       larger or smaller by this factor
    """;

try
{
    SortedDictionary<string, IEntry> shelf = Shelf.Read();
    switch (args)
    {
        case ["list"]:
            foreach (string name in shelf.Keys) Console.WriteLine(name);
            return 0;
        case ["open", var name, .. var rest]:
            Open(Find(shelf, name), Options.Read(rest));
            return 0;
        case ["shot", var name, var file, .. var rest]:
            Shoot(Find(shelf, name), file, Options.Read(rest));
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
    shelf.TryGetValue(name, out IEntry? entry) ? entry : throw new KeyNotFoundException($"There is nothing called \"{name}\": \"Gallery list\" names what there is.");

static void Open(IEntry entry, Options options)
{
    (int width, int height) = options.For(entry);
    using var window = new Window(entry.Name, width, height);
    Stage.Show(entry);
    window.Run(TimeProvider.System);
}

static void Shoot(IEntry entry, string file, Options options)
{
    (int width, int height) = options.For(entry);
    using Snapshot snapshot = Snapshot.Open(width, height);
    Stage.Show(entry);
    snapshot.Advance(options.At ?? entry.At);
    foreach (Vector2 tap in options.Taps)
    {
        Vector2 at = new(tap.X, height - tap.Y);
        foreach (InputKind kind in (ReadOnlySpan<InputKind>)[InputKind.PointerMove, InputKind.PointerDown, InputKind.PointerUp])
        {
            Input.Feed(new(kind, Position: at));
            snapshot.Advance(.1f);
        }
        snapshot.Advance(.4f);
    }
    snapshot.Take().SavePng(file);
}
