using Brix;
using Brix.Match3;
using Engine;
using Boards;

namespace Match3.Tests.View;

/// <summary>
/// Base of the tests of the views: every kind of tile with a view, on a board that its own scene object has built.
/// </summary>
public abstract class ViewTest : IDisposable
{
    private readonly List<LogEntry> log = [];

    protected ViewTest()
    {
        FrameworkState.Reset();
        Manager.Reset();
        Log.Written += entry =>
        {
            if (entry.Level != LogLevel.Info) log.Add(entry);
        };
        new SceneObject("Pump").Add<BehaviourManager>();
        Screen.Minimised = true;
        AllTilesLook.Make(OwnBoard.Make()).Initialize();
    }

    protected static IEnumerable<MapDesign.Object> Live(string name) =>
        MapDesign.Objects.Live.Where(view => view.Object.Name == name);

    public void Dispose()
    {
        Hierarchy.Instance?.Release();
        Assert.Empty(MapDesign.Objects.Live);
        FrameworkState.Reset();
        Manager.Reset();
        Assert.Empty(log);
        GC.SuppressFinalize(this);
    }

    protected static SceneObject Show(string picture) => Show(BoardText.Level(picture.Replace('/', '\n')));

    /// <summary>Builds the board, which no new tiles enter and no hints disturb.</summary>
    protected static SceneObject Show(DictionaryObject level)
    {
        Blackboard.level = level;
        SceneObject root = SceneObject.Blueprint("Board", board => BoardLook.Compose(board, 8));
        Frames(1);
        Field.Instance!.DropTile = () => null;
        PlayTips.Enable = false;
        return root;
    }

    protected static void Frames(int count)
    {
        for (int i = 0; i < count; i++) SceneLoop.Current.Advance(Clock.DefaultStep);
    }

    protected static Brix.Match3.Object Top(int x, int y) => Field.GetSafeTopObject(new(x, y))!;

    protected static TileObject ViewAt(int x, int y) => PivotObject.ViewOf(Top(x, y))!;

    protected static void Hit(int x, int y, int frames = 1)
    {
        Brix.Match3.Action.Method("Hammer", new Vector2Int(x, y));
        Frames(frames);
    }
}
