using Brix;
using Brix.Server;
using Engine;
using static Play.SteppedTransport;

namespace Game.Tests.Monkey;

// What happens to a player without his doing, or beside the game.
internal sealed partial class Monkey
{
    private const long Day = BlackboardNet.DaySeconds;

    private static readonly (int Width, int Height)[] windows =
        [(540, 960), (540, 960), (1280, 720), (1920, 1080), (900, 1000), (400, 900), (2560, 720)];

    private void Mishap()
    {
        switch (random.Next(100))
        {
            case < 25:
                (int width, int height) = Any(windows);
                Do("resizing", $"{width} x {height}", () => Screen.Resize(width, height));
                break;
            case < 29 when !Input.Held: Do("change of language", "", ChangeLanguage); break;
            case < 38: Do("pause", "", () => game.Server.Clock.Pass(random.Next(60, 4 * 3600))); break;
            case < 47:
                Do("midnight", "", () => game.Server.Clock.Pass(Day - 1 - (Web.Timer.LocalEpoch % Day + Day) % Day));
                break;
            case < 60: Do("lost request", "", () => game.Transport.Expect(Any([Lost, Unanswered, Doubled]))); break;
            case < 64: Do("lost chat", "", () => game.Chat?.Break()); break;
            case < 70: Do("lost focus", "", Input.ReleaseAll); break;
            case < 75: Do("restart", "", () => game.Reopen(Any([0, 200, 5000, Day, 9 * Day]))); break;
            case < 90 when Brix.Q5.Field.Instance is { FieldMap: not BlackboardNet.Map.Stage }:
                Do("long wait", "", () => Hand.Wait(70));
                break;
            default: Do("wait", "", () => Hand.Wait(random.Next(1, 12))); break;
        }
    }

    private void ChangeLanguage()
    {
        wayBack.ToTheFight();
        WayBack.Follow("Menu", "Menu/Settings", "Language", Setup.Instance!.CurrentISO == "ko" ? "en" : "ko");
    }
}
