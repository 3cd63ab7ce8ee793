using System.Numerics;
using System.Text.RegularExpressions;
using Brix;
using Brix.Match3;
using Engine;
using static Play.SteppedGame;

namespace Game.Tests.Notify;

/// <summary>How a player gets from the main screen to what a red dot means.</summary>
/// <param name="Path">A pattern; its groups stand for $1 and $2 in the controls.</param>
/// <param name="Way">Pressed one after the other. Each must show a dot.</param>
/// <param name="Presses">Then the first of these that is live is pressed, again and again.</param>
internal sealed record DotTrail(string Path, string Way, string Presses = "")
{
    private const int MostPresses = 400;

    private static readonly DotTrail[] all =
    [
        new("Char/Growth", "Character Growth", "Growth/LevelUp Growth/Up"),
        new("Char/Enhance", "Character Enhance", "Enhance/Up"),
        new("Char/Promotion", "Character Promotion", "PromotionInfo/Enter Promotion/Challenge"),
        new("Char/Skill/Slot", "Character Skills", "Vacancy"),
        new("Char/Skill/Get/(.+)", "Character Skills List/$1", "Learn"),
        new("Char/Skill/Up/(.+)", "Character Skills List/$1", "Skills/Up"),
        new("Char/Equip/(.+)/합성", "Character Equipment $1", "MergeAll"),
        new("Char/Equip/(.+)/장착", "Character Equipment $1", "Auto"),
        new("Char/Equip/(.+)/(.+)", "Character Equipment $1 $2", "Detail/LevelUp"),
        new("Char/Artifact/(.+)", "Character Artifacts $1", "Detail/LevelUp"),
        new("Char/Codex/Tab/[34]", "Character Codex Codex/3", "Codex/Up"),
        new("Char/Codex/Tab/(.)", "Character Codex Codex/$1", "Codex/Up"),
        new("Partner/(.)/Contract", "Partners $1", "Contract"),
        new("Partner/(.)/Up", "Partners $1", "Partners/Up Partners/LevelUp"),
        new("Quests/(.)/조건", "Quests Quests/$1"),
        new("Dungeons/(.)/조건", "맵 Dungeons Dungeons/$1"),
        new("Field/Quest", "Quests", "Enter"),
        new("Field/Dungeon", "맵 Dungeons", "Enter"),
        new("Field/Arena", "맵 Arena", "ArenaResult/Confirm Arena/도전"),
        new("User/소환광고/(.+)", "Summon $1", "Summon/2 Summon/3 Summon/4"),
        new("User/영지/(.+)/(LV|소요시간)", "Fiefdom Lots/$1",
            "BuildingUpgrade/Confirm $1Sheet/Finish $1Sheet/Construct $1Sheet/Upgrade $1/Finish $1/Construct"),
        new("User/영지/(.+)/.+", "Fiefdom Lots/$1", "$1Sheet/Work $1Sheet/Buy"),
        new("Board/Full", "Board", "Move"),
        new("Mission/Day", "Missions DailyMissions",
            "DailyMissions/Collect DailyMissions/30 DailyMissions/60 DailyMissions/90 DailyMissions/120"),
        new("Mission/Repeat", "Missions RepeatMissions", "RepeatMissions/All"),
        new("Mission/Achieve", "Missions Achievements", "Achievements/All"),
        new("Mission/Seven", "Missions SevenDays", "SevenDays/Collect Dotted"),
        new("Menu/Attendance", "Attendance", "Attendance/Collect"),
        new("Menu/Roulette", "Menu Roulette", "Spin AdSpin"),
        new("Menu/Invitation", "Menu Invitation", "Invite"),
        new("Shop/Gift", "Shop Goods", "무료일일퀘스트/Buy 무료일일보석/Buy gem_free/Buy"),
        new("Letterbox/일반우편", "Mailbox Normal", "Mailbox/All"),
        new("Letterbox/중요우편", "Mailbox Special", "Mailbox/All"),
        new("Chest/Exp", "Chest", "Chest/LevelUp"),
        new("Chest/Time", "Chest", "Chest/Confirm"),
        new("Pass/Day", "Pass Calendar", "Pass/All"),
    ];

    /// <summary>
    /// The guide's own dot aside, those that only sum up others, and those that nothing on the main screen leads to.
    /// What a pass owes is followed by its tabs.
    /// </summary>
    public static bool IsFollowed(string path) =>
        !Regex.IsMatch(path, "^(Guide/|Gear/|Skill/|User/매치3|Char/Codex/All|Menu/Letter|Pass/Due|Field/Back)");

    public static DotTrail To(string path) => Array.Find(all, trail => Regex.IsMatch(path, $"^{trail.Path}$"))
        ?? throw new KeyNotFoundException($"No way is known to the dot {path}.");

    public static bool ShowsDot(Selectable control) =>
        control.Object.GetAllBelow<Image>().Any(image => image.Object.Name == "Badge");

    /// <summary>Follows a lit dot and does what it offers until it is out.</summary>
    /// <param name="afterPress">For presses that take their time.</param>
    public static void Follow(string path, System.Action? afterPress = null)
    {
        DotTrail trail = To(path);
        foreach (string name in trail.Named(trail.Way, path))
        {
            if (!Hand.Lit.Contains(path)) break;
            Selectable? control = Live(name);
            Assert.True(control is not null && ShowsDot(control),
                $"The way to {path} has no dot on \"{name}\". {SteppedGame.Words}");
            if (control is not Toggle { IsOn: true }) Hand.Touch(control.Object);
            Hand.Wait(.75);
        }
        for (int press = 0; Hand.Lit.Contains(path); press++)
        {
            Assert.True(press < MostPresses && trail.Named(trail.Presses, path).Any(Press),
                $"{path} stays lit. {SteppedGame.Words}");
            afterPress?.Invoke();
            Hand.Settle();
        }
        Hand.GoHome();
    }

    private static bool Press(string name) => name switch
    {
        "Vacancy" => FillSlot(),
        "Move" => Move(),
        "Dotted" => Press(Doors.ScreenOf("SevenDays")!.GetAllBelow<Toggle>().FirstOrDefault(day =>
            !day.IsOn && ShowsDot(day))),
        _ => Press(Live(name)),
    };

    private static bool Press(Selectable? control)
    {
        if (control is null) return false;
        Hand.Touch(control.Object);
        // As if it were held down for long.
        if (control.Object.Get<PointerDownEvent>() is { } held)
            for (int i = 0; i < 100 && control.Usable; i++) held.onPressed.Raise(10);
        Hand.Wait(.5);
        return true;
    }

    private static bool FillSlot()
    {
        string skill = Player.User.Dictionary("스킬").Keys.First(skill => !HeroSkills.Preset(0).Contains(skill));
        if (Live("Owned/" + skill) is null) Press("Skills/Presets/0");
        return Press("Owned/" + skill) && Press("Editor/Confirm");
    }

    private static bool Move()
    {
        Hand.Wait(3);
        PlayTips.BuildTip();
        Drag(At(PlayTips.from), At(PlayTips.to), frames: 2);
        Hand.Wait(5);
        return true;

        static Vector2 At(int cell) => Match3.BoardPlay.At(Extentions.ToTilePosition(cell));
    }

    public string[] Named(string controls, string path) =>
        Regex.Match(path, $"^{Path}$").Result(controls).Split(' ', StringSplitOptions.RemoveEmptyEntries);
}
