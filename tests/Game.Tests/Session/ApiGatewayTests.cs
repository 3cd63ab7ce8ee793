/*
 * Checks that a queued call changes the device's data at once but waits for the next sent call,
 * with which it leaves in a single request.
 */
using Brix;
using static Game.Tests.Session.SteppedTransport.Delivery;

namespace Game.Tests.Session;

public class ApiGatewayTests : SessionTest
{
    [Fact]
    public void Calls_run_at_once_and_leave_as_one_batch()
    {
        Login();
        Gateway.EnqueueObject("SetStageSkillPreset", 2);
        Assert.Equal(2, User.Long("스테이지_스킬프리셋"));
        Frame(2);
        Assert.Empty(Transport.Sent);
        Gateway.SendObject("SetStageSkillPreset", 3);
        Frame(2);
        Assert.Single(Transport.Sent);
        Assert.Equal(3, Stored.Long("스테이지_스킬프리셋"));
    }
}
