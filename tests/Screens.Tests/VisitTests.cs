using System.Text.RegularExpressions;
using Brix;
using Brix.IdleGame;
using Engine;

namespace Game.Tests.Screens;

/// <summary>What holds for every screen, whatever it is about: while it stays open, and when it has gone.</summary>
public sealed partial class VisitTests
{
    private const long Day = 86400;

    /// <summary>They tell how things stood when they opened: others' ranks, a player's profile, a reward.</summary>
    private static readonly string[] momentary = ["Arena", "Ranking", "Profile", nameof(Reward)];

    /// <summary>He has all of them or none, in turn.</summary>
    private static readonly string[] goods =
        ["골드", "보석", "소환석", "포인트", "장비_강화석", "스킬_강화석", "재료", "동료경험치", "입장권", "퀘스트스크롤A", "던전열쇠A"];

    /// <summary>The chest's level, which only the player's own press raises.</summary>
    private const string OwnStep = "보물상자_LV";

    /// <summary>A text or a control that nobody told of a change is put right when the screen is opened anew.</summary>
    [Fact]
    public void An_open_screen_shows_what_it_would_if_it_were_opened_now()
    {
        using var play = new GamePlay();
        List<string> stale = [];
        foreach (Door door in Visited().Where(door => !momentary.Contains(door.Name)))
        {
            DictionaryObject user = Data.Root.Dictionary("User", true);
            foreach ((string key, object? value) in user.ToArray())
            {
                if (goods.Contains(key)) play.Set(key, value is 0L ? 1_000_000L : 0L);
                else if (value is long number && key != OwnStep) play.Set(key, number + 1);
            }
            play.Skip(Day);
            Rest();
            // Some go when their time is over.
            if (!Doors.IsOpen(door.Name)) continue;
            string[] followed = Read(Doors.ScreenOf(door.Name)!);
            Leave(door);
            door.OpenSample();
            Rest();
            if (!Doors.IsOpen(door.Name)) continue;
            string[] fresh = Read(Doors.ScreenOf(door.Name)!);
            stale.AddRange(followed.Except(fresh).Select(old => $"{door.Name} still shows {old}"));
            stale.AddRange(fresh.Except(followed).Select(missed => $"{door.Name} doesn't show {missed}"));
            Leave(door);
        }
        Assert.True(stale.Count == 0, string.Join('\n', stale));
    }

    [Fact]
    public void A_closed_screen_leaves_all_as_it_was()
    {
        using var play = new GamePlay();
        List<string> left = [];
        foreach (Door door in Visited())
        {
            // What is kept may listen on once it has been made.
            Leave(door);
            string[] before = State();
            door.OpenSample();
            Rest();
            Leave(door);
            left.AddRange(State().Except(before).Select(changed => $"{door.Name} leaves {changed}"));
        }
        Assert.True(left.Count == 0, string.Join('\n', left));
    }

    [Fact]
    public void A_game_that_changes_its_language_says_what_one_that_began_in_it_says()
    {
        string[] begun, changed;
        using (new GamePlay(language: "en")) begun = Texts();
        using (new GamePlay(language: "ko"))
        {
            foreach (Door door in Visited()) Leave(door);
            Setup.Instance!.CurrentISO = "en";
            Rest();
            changed = Texts();
        }
        string[] wrong =
        [
            .. changed.Except(begun).Select(old => $"still says {old}"),
            .. begun.Except(changed).Select(missed => $"doesn't say {missed}"),
        ];
        Assert.True(wrong.Length == 0, string.Join('\n', wrong));

        static string[] Texts()
        {
            List<string> texts = [];
            foreach (Door door in Visited().Where(door => !momentary.Contains(door.Name)))
            {
                texts.AddRange(Read(Doors.ScreenOf(door.Name)!));
                Leave(door);
            }
            return [.. texts, .. SteppedGame.Roots.SelectMany(Read)];
        }
    }

    /// <summary>One open screen after the other.</summary>
    private static IEnumerable<Door> Visited()
    {
        Engine.Scenes.FindAny<Arrivals>()!.Enabled = false;
        foreach (Door door in Doors.All.ToArray())
        {
            door.OpenSample();
            Rest();
            if (Doors.IsOpen(door.Name)) yield return door;
        }
    }

    private static void Leave(Door door)
    {
        Doors.ClosePopups();
        Doors.Close(door.Name);
        if (Doors.Sheet is { } sheet) Doors.Close(sheet.Name);
        Rest();
    }

    private static void Rest()
    {
        for (int i = 0; i < 5; i++) SceneLoop.Current.Advance(SceneLoop.LongestFrame);
    }

    private static string[] Read(SceneObject screen) =>
    [
        .. screen.GetAllBelow<Component>().Select(part => part switch
        {
            Label { Text.Length: > 0 } label => $"{label.Object.Path} \"{Times().Replace(label.Text, "time")}\"",
            Selectable control => $"{control.Object.Path} {(control.Usable ? "on" : "off")}",
            _ => "",
        }),
    ];

    private static string[] State() =>
    [
        $"{DataUpdateEvent.ListenerCount} listeners to the player's data",
        $"{Brix.IdleGame.Timer.Callbacks} callbacks of the battle",
        $"the music {SoundManager.Instance!.lastMusic}", $"the sound {SoundManager.Instance.LoopSound?.Key}",
        $"the pace {Clock.TimeScale}, {Brix.IdleGame.Timer.TimeScale}", $"the pause {Brix.IdleGame.Timer.PauseCount}",
        $"{FramePerSeconds.Instance!.TargetFrameRate} frames", $"a picture every {SceneLoop.Current.PictureInterval} s",
        $"the camera {Cache.MainCamera is { Enabled: true }}", $"typing {Input.TextArea is not null}",
        .. StaticState.Listeners(),
    ];

    [GeneratedRegex(@"\d+(:\d\d)+|\d+(시간|분|초)")]
    private static partial Regex Times();
}
