/*
 * Plays 6000 frames of a tenth of a second against a transport that misbehaves in most of them,
 * then lets it recover and compares both sides. Each frame may send calls, draws the transport's
 * behaviour, may release one late answer, advances the scene and may confirm the dialog. The
 * random numbers have a fixed seed, so a failure can be repeated; an added or moved draw changes
 * the whole course.
 */
using Brix;
using Brix.Server;
using Engine;

namespace Game.Tests.Session;

public class EnduranceTests : SessionTest
{
    private const int Seconds = 600, FramesPerSecond = 10;

    /// <summary>
    /// Ten minutes with a server that answers late, wrongly or not at all, while the player goes on and confirms every
    /// question. In the end both sides agree, and nothing is left over.
    /// </summary>
    [Fact]
    public void Ten_bad_minutes_end_well()
    {
        Login();
        // Counts calls without success so far. Zero at the end means that successes match calls: a
        // lost one leaves it above, a doubled one takes it below.
        int busy = 0;
        var chance = new Random(7);
        Queue<Action> late = new();
        for (int i = 0; i < Seconds * FramesPerSecond; i++)
        {
            if (i % FramesPerSecond == 0) Server.Clock.Pass(1);
            if (chance.Next(5) == 0) Gateway.SendObject("Battle");
            if (chance.Next(10) == 0) Gateway.EnqueueObject("SetStageSkillPreset", chance.Next(5));
            if (chance.Next(40) == 0)
            {
                busy++;
                Gateway.SendToWeb("GetUser", "{}", showLoding: true, result => busy -= result.IsSuccess ? 1 : 0);
            }
            Transport.Fallback = chance.Next(8) switch
            {
                0 => SteppedTransport.Lost,
                1 => SteppedTransport.Unanswered,
                2 => SteppedTransport.Doubled,
                3 => SteppedTransport.Says(Nonsense[chance.Next(Nonsense.Length)]),
                4 => SteppedTransport.Refuses("서버 점검"),
                5 => server =>
                {
                    var answer = new TaskCompletionSource<string>();
                    // The server's work, too, waits until the answer is released, so it handles
                    // this call after later ones.
                    late.Enqueue(() => answer.SetResult(server()));
                    return answer.Task;
                }
                ,
                _ => null,
            };
            if (late.Count > 0 && chance.Next(30) == 0) late.Dequeue()();
            SceneLoop.Current.Advance(1f / FramesPerSecond);
            if (DialogWindow.Instance!.Object.Active && chance.Next(10) == 0) DialogWindow.Instance.OnConfirm();
        }

        Transport.Fallback = null;
        while (late.TryDequeue(out Action? answer)) answer();
        // At most 500 seconds of game time; a queue that never empties fails below instead of
        // hanging here.
        for (int i = 0; i < 5000 && (Gateway.WebServer!.Packets.Count > 0 || DialogWindow.Instance!.Object.Active); i++)
        {
            if (DialogWindow.Instance!.Object.Active && i % 10 == 0) DialogWindow.Instance.OnConfirm();
            SceneLoop.Current.Advance(1f / FramesPerSecond);
        }
        Gateway.SendQueue();
        Frame(3);

        Assert.Equal(0, busy);
        Assert.Empty(Gateway.WebServer!.Packets);
        Assert.False(LoadingIcon.Instance!.Object.Active);
        Assert.Equal(1, Clock.TimeScale);
        Assert.Equal(Played(User), Played(Stored));
    }

    /// <summary>
    /// Answers that fail at different depths: no text, broken JSON, JSON of another kind,
    /// unreadable data and a well-formed packet with a bare number.
    /// </summary>
    private static string[] Nonsense =>
    [
        "", "{", "[]", "null", "\"x\"", "{\"Data\":\"###\"}",
        "{\"Data\":\"AAAAAAAAAAAAAAAAAAAAAA==\"}", Packets.Answer("7"),
    ];

    private static (long, long) Played(DictionaryObject user) =>
        (user.Dictionary("플레이", true).Long("단계"), user.Long("스테이지_스킬프리셋"));
}
