using Brix;
using Brix.Kit;
using Engine;

namespace Gallery.Entries;

/// <summary>The game scene's frame as a player sees it who has come a long way.</summary>
public sealed class GamePage : IEntry
{
    public string Name => "game";

    public void Build(SceneObject canvas)
    {
        StartUp.LoadWorld();
        Data.Root["User"] = Assets.Instance!.LoadResource("Start/Tester.bytes");
        new SceneObject("Stage").Add<StageView>();
        TopBar.Make().Under(canvas);
    }
}
