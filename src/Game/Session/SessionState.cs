namespace Brix;

/// <summary>
/// The static state of the session and the battle clock in one place, so that one test cannot reach the next.
/// </summary>
internal static class SessionState
{
    public static void Reset()
    {
        Server.BlackboardNet.Clock = null;
        Web.Reset();
        WebServer.Reset();
        UnansweredCalls.Reset();
        ApiGateway.Reset();
        Account.Reset();
        Social.Reset();
        PreServer.Reset();
        AssetPatch.Reset();
        FieldTable.Reset();
        Q5.Inventory.Reset();
        Player.Reset();
        Q5.Partner.Reset();
        HPBar.Reset();
        BuffImage.Reset();
        PlatformServices.Reset();
        Options.Reset();
        ScreenState.Reset();
        ChatServer.Reset();
        Match3.Manager.Reset();
        Theatre.Reset();
        BattleState.Reset();
        WorldScene.Reset();
    }
}
