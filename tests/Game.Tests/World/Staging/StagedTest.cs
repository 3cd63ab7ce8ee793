using Brix;
using Brix.IdleGame;
using Engine;

namespace Game.Tests.World.Staging;

/// <summary>
/// Base of the tests with the party on a stage in the theatre, but without the flow: nothing happens by itself.
/// </summary>
public abstract class StagedTest : PartyTest
{
    private protected StagedTest()
    {
        Give("""{"CreatureID":"A","LV":30,"동료정보":{"C":[0]},"동료선택":["C",""],"스테이지":{"오픈":"00000001"}}""");
        Data.Root["String"] = Assets.Instance!.LoadResource("Data/String.bytes");
        new SoundManager().Initialize();
        Screen.Resize(540, 960);
        SceneServices.Compose();
        Interface = new SceneObject("Interface").Add<HideCanvas>();
        _ = new Theatre(() => new(0, 0, Screen.Width, Screen.Height), () => new(0, 0, Screen.Width, Ceiling));
        Player.OnInitialized();
        Field = new SceneObject("Field").Add<Brix.Q5.Field>();
        Joystick.Instance!.Target = Hero.Controller;
        Runner.onEnd.Bind(Ended.Add);
        Frame();
    }

    private protected static Scenario Runner => Scenario.Instance!;
    private protected static CreatureBehaviour Hero => Player.Creature!;
    private protected static string[] Said =>
        [.. Talkbox.List.Select(bubble => $"{bubble.Object.Name}: {bubble.Text}")];

    private protected HideCanvas Interface { get; }
    private protected Brix.Q5.Field Field { get; }

    /// <summary>How high bubbles may rise, in pixels.</summary>
    private protected float Ceiling { get; set; } = 960;

    /// <summary>The triggers whose end was reported.</summary>
    private protected List<string> Ended { get; } = [];

    /// <summary>Runs a script of one trigger with these steps.</summary>
    private protected static void Play(string steps)
    {
        Runner.Load(1, Parse($$"""{"시작": { {{steps}} } }"""));
        Runner.Do("시작");
    }

    private protected static void Seconds(double seconds) => Frame((int)Math.Round(seconds * 60));
}
