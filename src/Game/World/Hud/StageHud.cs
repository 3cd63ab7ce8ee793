using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;
using Map = Brix.Server.BlackboardNet.Map;

namespace Brix;

/// <summary>
/// The stage chip, as <see cref="StagePlay"/> fills it: the field's name, its waves or its time, and below them the
/// switch for going on by itself, and the way up to the furthest stage or out of any other field.
/// </summary>
internal sealed class StageHud : Component
{
    private const string Words = "String/필드표시/";
    private const float ButtonHeight = 68;
    private const int LastSeconds = 10;

    private readonly List<(Map Map, SceneObject Part, Toggle Toggle, Func<bool> IsOn)> switches = [];
    private SceneObject challenge = null!, giveUp = null!, clock = null!, time = null!;

    public static SceneObject Make()
    {
        StagePlay play = StagePlay.Instance!;
        Game game = Game.Instance!;
        Rect place = Look.Layout("stageChip");
        SceneObject root = Column(Look.Space.Tight).Named("Stage").Width(place.Width);
        StageHud hud = root.Add<StageHud>();
        root.Holding(
            Chip(
                Column(4,
                    Heading("").Center().Unbroken().Get(out Label name),
                    Line(12,
                        Icon("time_left", 36).Get(out hud.clock),
                        Body("").Heavy().Unbroken().AtLeast(44).Get(out Label timer).Get(out hud.time),
                        Bar(BarColor.Gold, 0, 24).GrowX().Get(out SceneObject bar),
                        Body("").Heavy().Unbroken().Get(out Label waves))).GrowX())
                .Named("StageChip").Padded(new(36, 0)).Height(place.Height).Clickable(play.OnOpenMap),
            Line(Look.Space.Tight,
                hud.Through(Map.Stage, "돌파", () => StagePlay.Breakthrough, on => StagePlay.Breakthrough = on),
                hud.Through(Map.Quest, "퀘스트돌파", () => StagePlay.QuestThrough, on => StagePlay.QuestThrough = on),
                hud.Through(Map.Dungeon, "던전돌파", () => StagePlay.DungeonThrough, on => StagePlay.DungeonThrough = on),
                Primary(game.EntryLastStage, Word("String/화면/버튼/도전", Look.Color.TextOnGold))
                    .Named("Challenge").Height(ButtonHeight).Padded(new(18, 0)).Hidden().Get(out hud.challenge),
                Secondary(() => GiveUp(game), Word(Words + "포기"))
                    .Named("GiveUp").Height(ButtonHeight).Hidden().Get(out hud.giveUp)).Aligned(.5f, .5f));

        play.fieldProgress = bar.Add<BarProgress>();
        play.onFieldInfo.Bind(text => name.Text = text);
        play.onFieldProgress.Bind(text =>
        {
            waves.Text = text;
            waves.Object.Active = text.Length > 0;
        });
        play.onTimer.Bind(text =>
        {
            timer.Text = text;
            timer.Color = IsShort(text) ? Look.Color.Bad : Look.Color.TextMain;
        });
        play.onPrevStage.Bind(hud.ShowButtons);
        return root;
    }

    /// <summary>A duel takes its ticket when it begins, all other fights when they are won.</summary>
    public static bool IsInDuel =>
        Q5.Field.Instance!.FieldMap == Map.Arena
        && WorldScene.Flow!.Now is StageFlow.Phase.Opening or StageFlow.Phase.Fight;

    /// <summary>Only in the arena it costs something: points.</summary>
    private static void GiveUp(Game game)
    {
        if (!IsInDuel) game.EntryStage();
        else DialogWindow.Show(
            new("", Data.String(Words + "대결포기", ""), DialogFlag.Close | DialogFlag.Yes | DialogFlag.No)
            {
                costs = true,
                isOver = () => !IsInDuel,
                onYes = game.EntryStage,
            });
    }

    private static bool IsShort(string seconds) => int.TryParse(seconds, out int left) && left <= LastSeconds;

    private static SceneObject Word(string path, Color? color = null) =>
        Body("", color).Heavy().Unbroken().Saying(path);

    private SceneObject Through(Map map, string word, Func<bool> isOn, Action<bool> set)
    {
        SceneObject part =
            Chip(
                Small("", Look.Color.TextMain).Heavy().Unbroken().Saying(Words + word),
                Switch(isOn(), set).Named(word).Size(84, 48).Get(out Toggle toggle))
            .Padded(new(14, 0, 6, 0)).SwitchedAnywhere().Hidden();
        switches.Add((map, part, toggle, isOn));
        return part;
    }

    private void ShowButtons(bool behind)
    {
        Map map = Q5.Field.Instance!.FieldMap;
        challenge.Active = behind;
        giveUp.Active = map != Map.Stage;
        foreach (var through in switches) through.Part.Active = through.Map == map && CanGoOn(map, behind);
    }

    /// <summary>
    /// A stage that is won for the first time leads on anyway: there the switch is only to be put off, in case it is
    /// lost. A quest's last level leads nowhere.
    /// </summary>
    private static bool CanGoOn(Map map, bool behind) => map switch
    {
        Map.Stage => behind || StagePlay.Breakthrough,
        Map.Quest => Game.Instance!.HasNextQuest,
        _ => true,
    };

    // Other screens have the same switches.
    protected override void OnFrame(float delta)
    {
        foreach (var through in switches) through.Toggle.SetQuietly(through.IsOn());
        clock.Active = time.Active = Scenario.Instance?.Playtime ?? true;
    }
}
