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
        Map map = field.FieldMap;
        if (map == Map.Dungeon)
        {
            ShowDungeonEffect(dungeonPlay!);
            return;
        }
        string? opened = map switch
        {
            Map.Stage => OpenedStage(field.FieldID),
            Map.Quest => OpenedQuest(field.QuestChapter, BlackboardNet.FieldIndex(field.id)),
            _ => null,
        };
        Show(Find(opened is null ? clear : next, map), opened);
    }

    public void SendDungeonClear() => ApiGateway.Instance!.SendObject("DungeonClear", dungeonPlay!.Progress);

    private static string? OpenedStage(string stage)
    {
        int following = BlackboardNet.HexToID(Stages.After(stage), 0);
        if (BlackboardNet.HexToID(Stages.Open, 0) >= following) return null;
        int chapter = BlackboardNet.ChapterIndex(following), index = BlackboardNet.FieldIndex(following);
        return StagePlay.Caption("넥스트_스테이지", chapter + 1, index + 1);
    }

    private static string? OpenedQuest(int chapter, int level)
    {
        int best = Player.User.List("퀘스트레벨").List(chapter).Int(1);
        bool opens = level == best && best + 1 < Stages.Chapter(Map.Quest, chapter).Int("MaxLevel");
        return opens ? StagePlay.Caption("넥스트_레벨", level + 1) : null;
    }

    private static AssetReference Find(List<ClearEffect> effects, Map map) =>
        effects.Find(effect => effect.map == map).asset;

    private void ShowDungeonEffect(DungeonPlay dungeon)
    {
        dungeon.OnDungeonClear();
        if (dungeon.LevelUp) Show(Find(next, Map.Dungeon), dungeon.ClearText);
        else if (dungeon.HighScore) Show(dungeonHighScore, null);
        else Show(Find(clear, Map.Dungeon), dungeon.ClearText);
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
