using System.Numerics;
using Brix;
using Brix.Match3;
using Engine;
using Game.Tests.Match3;
using static Play.SteppedGame;
using Action = System.Action;

namespace Game.Tests.Monkey;

/// <summary>A player without a plan and without patience. Now and then he must find back to the fight.</summary>
internal sealed partial class Monkey(MonkeyGame game, int seed, Reach reach)
{
    private const int TapsBetweenRests = 125;

    private static readonly string[] texts =
    [
        "안녕", "hello there", "달토끼", "첫등불", "7", " ", "<color=#f00>{0}</b>", "a/b\\\"'; --", "😀ㅋㅋ", "{Name}",
        new('가', 300),
    ];

    private static readonly Key[] keys = [Key.Enter, Key.Tab, Key.Space, Key.Backspace, Key.Left, Key.Down, Key.Home];

    private readonly Random random = new(seed);
    private readonly Aim aim = new(new(seed));
    private readonly WayBack wayBack = new(game);

    public void Play(int taps)
    {
        int end = reach.Taps + taps;
        try
        {
            if (game.Who == Who.Tester)
            {
                wayBack.ThroughTheTitle();
                game.Promote();
            }
            while (reach.Taps < end)
            {
                reach.Taps++;
                // PERF: a picture costs more than all the rest of a frame.
                Screen.Minimised = true;
                Act();
                if (random.Next(25) == 0) Mishap();
                Screen.Minimised = random.Next(4) > 0;
                Hand.Wait(random.Next(4) == 0 ? Clock.DefaultStep : .2);
                Screen.Minimised = true;
                if (SceneLoop.Current.Ending) Do("end of the program", "", () => game.Reopen());
                game.Check();
                if (random.Next(MonkeyGame.IsInGame ? TapsBetweenRests : 8) == 0 || reach.Taps == end) Rest();
            }
        }
        catch (Exception fault)
        {
            game.Check();
            game.Found(fault is TimeoutException ? fault.Message : fault.ToString());
        }
    }

    private void Rest()
    {
        if (!MonkeyGame.IsInGame && random.Next(2) == 0) wayBack.ThroughTheTitle();
        else Do("way back", "", () =>
        {
            wayBack.ToTheFight();
            game.Compare();
        });
        game.Check();
    }

    private void Act()
    {
        int lot = random.Next(100);
        if (Doors.IsOpen("Board") && BoardPicture.Instance is { } board && HitTest.IsOnTop(board.Object) && lot < 70)
        {
            Do("move on the board", "", Move);
            return;
        }
        Vector2 at = Anywhere();
        switch (random.Next(100))
        {
            case < 3: Do("stray tap", HitTest.At(at)?.Path, () => Hand.Tap(at)); break;
            case < 5: Do("drag", HitTest.At(at)?.Path, () => Drag(at, Anywhere(), random.Next(1, 5))); break;
            case < 7: Do("wheel", HitTest.At(at)?.Path, () => Hand.Wheel(at, random.Next(-20, 20))); break;
            case < 11: Do("Escape", "", () => PressKey(Key.Escape)); break;
            case < 13:
                Key key = Any(keys);
                Do("key", key.ToString(), () => PressKey(key));
                break;
            case < 60 when NotifyMissions.Instance?.Pointed is { Alive: true } shown && HitTest.IsOnTop(shown):
                Use(shown);
                break;
            default:
                if (aim.Next() is { } control) Use(control);
                else Do("tap on a busy screen", HitTest.At(at)?.Path, () => Hold(at, () => Hand.Wait(1)));
                break;
        }
    }

    private void Use(SceneObject control)
    {
        Vector2 at = HitTest.MiddleOf(control);
        (string deed, Action action) = random.Next(100) switch
        {
            _ when control.Get<InputField>() is not null => ("typing", () => Write(at)),
            < 70 when control.Get<Slider>() is not null => ("drag", () => Drag(at, Anywhere(), 3)),
            < 3 => ("drag", () => Drag(at, Anywhere(), 3)),
            < 13 => ("double tap", () => TapTwice(at)),
            < 17 => ("long press", () => Hold(at, () => Hand.Wait(random.NextDouble() * 2))),
            < 18 => ("Escape under a press", () => Hold(at, () => PressKey(Key.Escape))),
            < 19 => ("mishap under a press", () => Hold(at, Mishap)),
            _ => ("tap", new Action(() => Hand.Tap(at))),
        };
        bool watches = control.Get<Brix.UI.WatchAds>() is not null && random.Next(2) == 0;
        Do(deed, control.Path, action);
        if (watches) Hand.Wait(6);
    }

    private void TapTwice(Vector2 at)
    {
        Hand.Press(at);
        Input.Feed(new(InputKind.PointerUp, Position: at));
        Pass(random.Next(4));
        Hand.Tap(at, random.Next(2));
    }

    private static void Hold(Vector2 at, Action meanwhile)
    {
        Hand.Press(at);
        Pass(1);
        meanwhile();
        Hand.LetGo(at);
    }

    private void Write(Vector2 at)
    {
        Hand.Tap(at);
        if (random.Next(4) > 0) Input.Feed(new(InputKind.KeyDown, Key: Key.A, Modifiers: KeyModifiers.Control));
        Input.Feed(new(InputKind.KeyUp, Key: Key.A));
        Type(Any(texts));
        if (random.Next(4) == 0) Input.Feed(new(InputKind.Composition, Text: "하"));
        if (random.Next(3) > 0) PressKey(Key.Enter);
    }

    private void Move()
    {
        PlayTips.BuildTip();
        Vector2 cell = BoardPlay.At(new Vector2Int(random.Next(Field.Width), random.Next(Field.Height)));
        if (PlayTips.to < 0 || random.Next(4) == 0) TapTwice(cell);
        else Drag(BoardPlay.At(Extentions.ToTilePosition(PlayTips.from)),
            BoardPlay.At(Extentions.ToTilePosition(PlayTips.to)), 2);
        Hand.Wait(random.NextDouble());
    }

    private void Do(string deed, string? detail, Action action)
    {
        reach.Did(deed);
        game.Note($"{deed} {detail}");
        action();
    }

    private Vector2 Anywhere() => new(random.Next(Screen.Width), random.Next(Screen.Height));

    private T Any<T>(T[] things) => things[random.Next(things.Length)];
}
