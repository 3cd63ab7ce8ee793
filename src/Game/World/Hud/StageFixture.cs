using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>Puts the stage chip on the main screen, and the place of a dungeon's panel.</summary>
internal sealed class StageFixture : Fixture
{
    public override int Order => -1;

    public override void Install(MainScreen main)
    {
        StageHud.Make().Under(main.StageChip);
        StagePlay.Instance!.onOpenMap.Bind(() =>
        {
            // A list that was open may stand elsewhere.
            if (Doors.Open("Stages"))
                Doors.Get<Chapter>("Stages").SetChapter(Player.ChapterIndex, Player.StageID);
        });

        SceneObject panel = SceneObject.Template(DungeonPanel.Make).Under(main.Goal);
        WorldScene.Flow!.DungeonPanels = new(panel.Get<BrixObject>()!, 1);
    }
}
