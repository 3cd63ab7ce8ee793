using Brix;
using Brix.Kit;
using Engine;

namespace Game.Tests.Screens.Shared;

/// <summary>Base of the tests in which a new player meets a widget in the real game scene.</summary>
public abstract class WidgetTest() : ScreenTest(new(Who.New))
{
    protected static DictionaryObject Parse(string json) => (DictionaryObject)Json.ToJsonObject(json)!;

    protected static ListObject List(string json) => (ListObject)Json.ToJsonObject(json)!;

    /// <summary>Puts a part over the game, at a point given as parts of the window.</summary>
    protected static SceneObject Show(SceneObject part, float x = .5f, float y = .5f)
    {
        Parts.Line(0, part).Pin(x, y).Fitted().Under(Cache.LocalCanvas!.Object);
        GamePlay.Pass(3);
        return part;
    }

    /// <summary>All that can be read in a part, each text once and in order.</summary>
    protected static string Read(SceneObject part) => string.Join(" | ", TextsOf(part));

    protected static string Toasted => Read(Toast.Instance!.Object);
}
