using Brix.Core;
using Brix.Q5;
using Brix.Server;
using Engine;
using Map = Brix.Server.BlackboardNet.Map;

namespace Brix;

/// <summary>Shows that a field is won: plainly, with what the win opens, or as a dungeon's new record.</summary>
public sealed class LevelClear : Component
{
    private DungeonPlay? dungeonPlay;

    public readonly record struct ClearEffect(Map map, AssetReference asset);

    public List<ClearEffect> clear { get; init; } = [];
    public List<ClearEffect> next { get; init; } = [];
    public AssetReference dungeonHighScore { get; set; }

    /// <summary>For a dungeon whose time was up before its goal was reached.</summary>
    public AssetReference dungeonOver { get; set; }

    /// <summary>For the win that opens a chapter.</summary>
    public AssetReference chapter { get; set; }

    /// <summary>Raised when the effect is over; at once where there is none.</summary>
    public SceneEvent onEndEffect { get; } = new();

    /// <summary>The panel of the dungeon that is being played.</summary>
    public SceneObject? DungeonPlay
    {
        get => dungeonPlay?.Object;
        set => dungeonPlay = value is null ? dungeonPlay : value.Get<DungeonPlay>();
    }

    /// <summary>It compares the field with the player's progress, so it comes before the rule of the win.</summary>
    public void ShowEffect()
    {
        Field field = Field.Instance!;
        switch (field.FieldMap)
        {
            case Map.Stage when field.IsFirstClear:
                ShowOpenedStage(Stages.After(field.FieldID));
                break;
            case Map.Stage:
                // Again and again, all day long: the rewards below the stage chip tell enough.
                Audio.Play("clear");
                onEndEffect.Raise();
                break;
            case Map.Dungeon:
                ShowDungeonEffect(dungeonPlay!);
                break;
            case Map.Quest when OpenedQuest(field.QuestChapter, BlackboardNet.FieldIndex(field.id)) is { } opened:
                Show(Find(next, Map.Quest), opened);
                break;
            default:
                Show(Find(clear, field.FieldMap), null);
                break;
        }
    }

    public void SendDungeonClear() => ApiGateway.Instance!.SendObject("DungeonClear", dungeonPlay!.Progress);

    private static string? OpenedQuest(int chapter, int level)
    {
        int best = Player.User.List("퀘스트레벨").List(chapter).Int(1);
        bool opens = level == best && best + 1 < Stages.Chapter(Map.Quest, chapter).Int("MaxLevel");
        return opens ? StagePlay.Caption("넥스트_레벨", level + 1) : null;
    }

    private static AssetReference Find(List<ClearEffect> effects, Map map) =>
        effects.Find(effect => effect.map == map).asset;

    private void ShowOpenedStage(string stage)
    {
        int id = BlackboardNet.HexToID(stage, 0),
            number = BlackboardNet.ChapterIndex(id), index = BlackboardNet.FieldIndex(id);
        // Nothing lies behind the last one.
        if (stage == Stages.Open) Show(Find(clear, Map.Stage), null);
        else Show(
            index > 0 ? Find(next, Map.Stage) : chapter, StagePlay.Caption("넥스트_스테이지", number + 1, index + 1));
    }

    private void ShowDungeonEffect(DungeonPlay dungeon)
    {
        dungeon.OnDungeonClear();
        if (dungeon.LevelUp) Show(Find(next, Map.Dungeon), dungeon.ClearText);
        else if (dungeon.HighScore) Show(dungeonHighScore, null);
        else Show(dungeon.IsUnfinished ? dungeonOver : Find(clear, Map.Dungeon), dungeon.ClearText);
    }

    private void Show(AssetReference asset, string? text)
    {
        if (!asset.HasKey)
        {
            onEndEffect.Raise();
            return;
        }
        BrixObject effect = asset.Spawn(Object);
        if (text is not null) effect.Object.Get<ItemFixed>()?.SetText(text);
        effect.onRelease.Add(onEndEffect.Raise);
    }
}
