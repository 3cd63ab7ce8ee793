using Brix.IdleGame;
using Brix.Q5;
using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// Composes the world of the game scene: party, field, battle, and the flow that leads from field to field.
/// </summary>
internal static class WorldScene
{
    public const string Name = "World";

    /// <summary>None outside the game scene.</summary>
    public static StageFlow? Flow { get; private set; }

    /// <summary>
    /// Into a scene that runs, so each part finds those before it. Nothing is played until the flow begins.
    /// </summary>
    /// <param name="free">The part of the window that the interface leaves to the fight, in its pixels.</param>
    /// <param name="uncovered">The part of that in which nothing hangs over the fight.</param>
    /// <param name="listCovers">Lists all that does.</param>
    /// <param name="isWatched">Whether the player would see a scene of the story now.</param>
    public static void Compose(
        Func<Rect> free, Func<Rect> uncovered, Action<List<Rect>> listCovers, Func<bool> isWatched)
    {
        BattleSeam.Connect();
        Loot.Register();
        var theatre = new Theatre(free, uncovered);

        new SceneObject("Area").Add(new FieldArea { size = Manager.Instance.FieldSize });
        LifeSigns.Compose(free, uncovered, listCovers + TalkBubble.ListAll);
        Player.OnInitialized();
        Field field = new SceneObject("Field").Add(new Field { dropItem = Loot.BagAddress });
        var battle = new SceneObject("Game");
        Game game = battle.Add<Game>();
        StagePlay play = battle.Add<StagePlay>(p => p.Enabled = false);
        var signs = new FieldSigns(free);
        Flow = new(field, game, play, signs, Scenario.Instance!, new(Scenario.Instance!, game, isWatched));
        theatre.Follow(Flow, play);

        play.onTitle.Bind(text => signs.ShowTitle(text, play.OnEndTitle));
        field.onCreated.Bind(_ => Cast.Name(field.Scenery!, PlateOf(field)));
        // The timer outlives the scene.
        WebTimer.Instance?.onUpdatedLocalDays.Remove(OnNewDay);
        WebTimer.Instance?.onUpdatedLocalDays.Add(OnNewDay);
    }

    /// <summary>Has the application keep the record of who falls.</summary>
    public static void ReportTo(Q5Behaviour application) => Field.Instance!.onMonsterDead.Bind(monster =>
        application.RecordMonster(monster.Object.Name, monster.Data.name, monster.Properties?.Long("LV") ?? 0));

    internal static void Reset()
    {
        Flow = null;
        Field.Reset();
        Game.Reset();
        StagePlay.Reset();
        DungeonPlay.Reset();
        UI.VS.Reset();
    }

    private static void OnNewDay(long day) => Game.Instance?.CheckAutorecharge();

    /// <summary>What the brass plate of the diorama says.</summary>
    private static string PlateOf(Field field)
    {
        int chapter = BlackboardNet.ChapterIndex(field.id), index = BlackboardNet.FieldIndex(field.id);
        return field.FieldMap switch
        {
            BlackboardNet.Map.Stage => $"{chapter + 1}-{index + 1}",
            BlackboardNet.Map.Promotion or BlackboardNet.Map.Arena => "VS",
            _ => Cast.Star,
        };
    }
}
