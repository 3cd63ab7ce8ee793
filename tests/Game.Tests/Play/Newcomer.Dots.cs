using System.Numerics;
using Brix;
using Brix.Match3;
using Brix.Server;
using Engine;
using Game.Tests.Match3;
using Game.Tests.Notify;
using static Play.SteppedGame;

namespace Game.Tests.Play;

// What he does behind the red dots. Where a dot leaves him a choice, he makes the plain one.
internal sealed partial class Newcomer
{
    /// <summary>Seconds until he looks again: at upgrades, at any other dot, and at what he has failed.</summary>
    private const double Often = 20, Seldom = 120, AfterFailure = 300;

    /// <summary>He learns what he can before he chooses among his skills: a new one may take the slot.</summary>
    private const string FreeSlot = "Char/Skill/Slot";

    private bool FollowDot()
    {
        foreach (string dot in Hand.Lit.Order(StringComparer.Ordinal).Where(DotTrail.IsFollowed).Where(IsWorthIt)
            .OrderBy(PauseAfter).ThenBy(dot => dot == FreeSlot).ThenBy(dot => notBefore.GetValueOrDefault(dot)))
        {
            if (!IsDue(dot, PauseAfter(dot))) continue;
            DotTrail trail = DotTrail.To(dot);
            bool arrived = trail.Named(trail.Way, dot).All(fingers.Choose);
            if (arrived) Use(dot, trail.Named(trail.Presses, dot));
            diary.WriteLine($"Dot {dot}{(arrived ? "" : ": no way")}{(Hand.Lit.Contains(dot) ? ", still lit" : "")}");
            return true;
        }
        return false;
    }

    private static double PauseAfter(string dot) => dot switch
    {
        "Char/Growth" or "Char/Enhance" => Often,
        "Char/Promotion" => AfterFailure,
        _ => Seldom,
    };

    /// <summary>A field where he lost must wait, and the board he visits anyway.</summary>
    private bool IsWorthIt(string dot) => dot.Split('/') switch
    {
        ["Field", var map] => Dares(Enum.Parse<BlackboardNet.Map>(map)),
        ["Char", "Promotion"] => Dares(BlackboardNet.Map.Promotion),
        ["Board", _] => false,
        _ => true,
    };

    private void Use(string dot, string[] presses)
    {
        switch (dot.Split('/'))
        {
            case ["Char", "Growth"]:
                Grow();
                break;
            case ["Char", "Enhance"]:
                Enhance();
                break;
            case ["Char", "Promotion"]:
                if (fingers.Tap("Promotion/Challenge") && fingers.Tap("PromotionInfo/Enter")) Watch();
                break;
            case ["Char", "Skill", "Slot"]:
                FillSlots();
                break;
            case ["Char", "Equip", _, "합성"]:
                fingers.TapAll("MergeAll");
                fingers.Tap("Equipment/Auto");
                break;
            case ["Char", "Equip", ..]:
                fingers.Tap("Equipment/Auto");
                // He may wear another one now.
                if (Hand.Lit.Contains(dot)) fingers.TapAll(presses);
                break;
            case ["Partner", _, "Contract"]:
                fingers.Tap("Contract");
                break;
            case ["Field", "Quest" or "Dungeon"]:
                Venture(dot == "Field/Quest" ? "Quests" : "Dungeons");
                break;
            case ["Field", "Arena"]:
                if (fingers.Tap("Arena/도전")) Watch();
                break;
            case ["User", "소환광고", _]:
                fingers.Tap(presses);
                Summon();
                break;
            case ["Chest", _]:
                fingers.Tap(presses);
                OpenChests();
                break;
            case ["Shop", "Gift"]:
                // The second of each would be an advert's.
                foreach (string gift in presses) fingers.Tap(gift);
                break;
            case ["Mission", "Seven"]:
                do fingers.TapAll("SevenDays/Collect");
                while (fingers.Press(Dotted("SevenDays")));
                break;
            default:
                while (Hand.Lit.Contains(dot) && fingers.Tap(presses)) fingers.Wait(dot == "Menu/Roulette" ? 5 : 0);
                break;
        }
    }

    private static Toggle? Dotted(string door) =>
        Doors.ScreenOf(door)!.GetAllBelow<Toggle>().FirstOrDefault(tab => !tab.IsOn && DotTrail.ShowsDot(tab));

    /// <summary>Two points into attack for each into life.</summary>
    private void Grow()
    {
        fingers.Hold("Growth/LevelUp");
        while (User.Long("포인트") > 0)
        {
            DictionaryReader levels = User.Dictionary("성장레벨");
            string stat = levels.Long("공격력") > 2 * levels.Long("생명력") + 2 ? "생명력" : "공격력";
            if (!fingers.Tap($"Growth/{stat}/Up", "Growth/Up")) return;
        }
    }

    /// <summary>What the guide asks for; else the cheapest, until it is a good deal dearer than the next.</summary>
    private void Enhance()
    {
        const double dearer = 1.2;
        if (!Guide.Cleared && Guide.condition!.DesData.Keys is [_, "강화레벨", var asked])
        {
            fingers.Hold($"Enhance/{asked}/Up", () => !Guide.Cleared);
            return;
        }
        while (Player.Table.Dictionary("강화_테이블", false).Keys.Where(stat => Live($"Enhance/{stat}/Up") is not null)
            .OrderBy(Price).ToArray() is [var cheapest, .. var others])
        {
            double limit = others.Length > 0 ? Price(others[0]) * dearer : double.MaxValue;
            if (!fingers.Hold($"Enhance/{cheapest}/Up", () => Price(cheapest) < limit)) return;
        }

        // Attack is worth twice the gold to him.
        static double Price(string stat) => (stat == "공격력" ? .5 : 1)
            * Player.Table.Dictionary("강화_테이블", false).List(stat, false)
                .Long(User.Dictionary("강화레벨").Int(stat), long.MaxValue);
    }

    private void FillSlots()
    {
        if (!fingers.Choose("Skills/Presets/0")) return;
        foreach (string skill in User.Dictionary("스킬").Keys
            .Where(skill => !HeroSkills.Preset(0).Contains(skill)).Reverse().ToArray())
            fingers.Tap("Owned/" + skill);
        fingers.Tap("Editor/Confirm");
    }

    /// <summary>The open quests, or dungeons, in turn.</summary>
    private void Venture(string door)
    {
        string[] open =
        [
            .. Tables.Of(door).Keys.Where(key => BlackboardNet.Conditions(Tables.Of(door).Dictionary(key).List("조건"))),
        ];
        if (fingers.Choose($"{door}/{open[ventures++ % open.Length]}") && fingers.Tap("Enter")) Watch();
    }

    /// <summary>Ten draws, and what the next partner costs.</summary>
    private const long Draws = 1500;

    /// <summary>Spends stones, and the jewels that no partner is waiting for.</summary>
    private void Summon()
    {
        const long stones = 10;
        do fingers.WaitFor(() => !Doors.Get<Brix.Q5.Summon>("Summon").IsRunning, 15);
        while ((User.Long("보석") >= Draws || User.Long("소환석") >= stones) && fingers.Tap("Expense/Pay", "Summon/0"));
    }

    private void OpenChests()
    {
        if (fingers.Tap("Chest/Open")) fingers.WaitFor(() => Live("Chest/Open") is null, 30);
    }

    /// <summary>He doesn't wait for the board's dot, which only tells that it is full.</summary>
    private bool PlayBoard()
    {
        if (BoardPlay.Owned("이동횟수") <= 0 || !IsDue("Board", Seldom) || !fingers.Tap("Board")) return false;
        MakeMoves();
        return true;
    }

    /// <summary>Makes a few of the moves that the board hints at, and sets boosters off when there is none.</summary>
    private void MakeMoves()
    {
        const double thinking = 2.5;
        for (int tries = 0; tries < 15 && BoardPlay.Owned("이동횟수") > 0 && Doors.IsOpen("Board"); tries++)
        {
            fingers.PutAway();
            fingers.Wait(thinking);
            if (!Field.Exists) continue;
            PlayTips.BuildTip();
            if (PlayTips.to >= 0) Drag(At(PlayTips.from), At(PlayTips.to));
            else if (Field.Cells.FirstOrDefault(cell =>
                cell!.TopObject?.Tile.IsFlag(Tile.Flag.부스터) == true) is { } booster)
                for (int tap = 0; tap < 2; tap++) BoardPlay.Tap(booster.TilePosition.X, booster.TilePosition.Y);
        }
        fingers.Wait(thinking);

        static Vector2 At(int cell) => BoardPlay.At(Extentions.ToTilePosition(cell));
    }
}
