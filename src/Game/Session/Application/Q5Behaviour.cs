using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// The game scene's application: tells the server of a bad network, watches the operator's buff, asks for a review at a
/// good moment, and keeps the record of the stage being played.
/// </summary>
public sealed partial class Q5Behaviour : ApplicationBehaviour
{
    private readonly ClearRecord record = new();
    private bool networkEoor, rerveReview, gamePause;
    private int recoveriesUnderWay;

    /// <summary>When the last pause ended that was told.</summary>
    private long back;

    /// <summary>Whether a buff of the operator runs.</summary>
    public SceneEvent<bool> onAdminBuff { get; } = new();

    /// <summary>Ends the record of the stage and gives it as JSON.</summary>
    public string ClearPacket => record.Finish();

    public bool GamePause
    {
        set
        {
            if (value == gamePause) return;
            gamePause = value;
            Gateway.SendObject("GamePause", value);
        }
    }

    private static ApiGateway Gateway => ApiGateway.Instance!;

    public void SendMethod(string method) => Gateway.SendObject(method);

    public void OpenReview()
    {
        rerveReview = false;
        OnOpenReview();
    }

    /// <summary>Now on a stage, else when the next one begins.</summary>
    public void OpenReviewOnStage()
    {
        if (Q5.Field.Instance is { FieldMap: BlackboardNet.Map.Stage }) OpenReview();
        else rerveReview = true;
    }

    /// <summary>A monster has fallen; see <see cref="ClearRecord.AddMonster"/>.</summary>
    internal void RecordMonster(string name, string data, long level) => record.AddMonster(name, data, level);

    protected override void OnCreated()
    {
        Gateway.onNetworkError.Add(ReportError);
        Gateway.onNetworkRecovery.Add(Recover);
        Gateway.onResult.Add(NotePause);
        Q5.Field.Instance!.onCreated.Add(BeginField);
    }

    // The base would switch itself off, or follow the language; this one must do neither.
    protected override void OnStarted()
    {
        DataUpdateEvent.Add(WatchBuff, buffKeys);
        WatchBuff(null);
    }

    protected override void OnDisabled() => DataUpdateEvent.Remove(WatchBuff, buffKeys);

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        record.Begin(isStage: false);
        if (ApiGateway.Instance is not { } gateway) return;
        gateway.onNetworkError.Remove(ReportError);
        gateway.onNetworkRecovery.Remove(Recover);
        gateway.onResult.Remove(NotePause);
    }

    /// <summary>Not on a desktop: see <see cref="SceneLoop.Pause"/>.</summary>
    protected override void OnPause(bool paused)
    {
        if (paused) record.Stop();
        GamePause = paused;
        NotifyWhileAway(paused);
    }

    /// <summary>The server takes the end of the calls for the beginning of the time away.</summary>
    protected override void OnQuit() => NotifyWhileAway(true);

    /// <summary>Nothing waits here for an account that was deleted, or taken over by another device.</summary>
    private static void NotifyWhileAway(bool away)
    {
        NotificationsPlatform.CancelAllNotifications();
        bool isGone = Options.계정삭제 || WebServer.Instance is { IsTakenOver: true };
        if (away && Options.Push && !isGone) Announce();
    }

    private void ReportError(string error)
    {
        record.Stop();
        // A stamp would overtake a recovery that is under way: the server would spend it on that
        // one, the device on the next.
        if (networkEoor || recoveriesUnderWay > 0) return;
        networkEoor = true;
        Gateway.WebServer!.UrgentSend("NetworkError", null, _ => SkipPause());
    }

    private void NotePause(MethodResult result)
    {
        if (result.method == "GamePause" && Player.User.Long("PauseTime") == 0) back = Web.Timer.Epoch;
    }

    /// <summary>
    /// A sleep that was told while nothing came through is counted here already. The server hears of it after the
    /// stamp, and counts the rest from its end.
    /// </summary>
    private void SkipPause()
    {
        DictionaryObject user = Data.Root.Dictionary("User", true);
        if (user.Long("NetworkError") is > 0 and var since && since < back) user["NetworkError"] = back;
    }

    private void Recover(string error)
    {
        networkEoor = false;
        Gateway.SendQueue();
        recoveriesUnderWay++;
        Gateway.SendObject("NetworkRecovery", webResult: answer =>
        {
            if (answer.IsSuccess) recoveriesUnderWay--;
        });
    }

    private void BeginField(string id)
    {
        bool isStage = BlackboardNet.FieldMap(id) == BlackboardNet.Map.Stage;
        if (isStage && rerveReview) OpenReview();
        record.Begin(isStage);
    }

    /// <summary>The rewards of the time away are full after a while; the player is to hear of it.</summary>
    private static void Announce()
    {
        const int channel = 0;
        const string key = "오프라인보상";
        if (Data.Root.Dictionary("String", true).Dictionary("푸시", false) is not { } texts) return;
        NotificationsPlatform.RegisterNotificationChannel(channel);
        long delay = Data.Long("Manager/오프라인/최대보상시간", 0);
        if (delay <= 0) return;
        NotificationsPlatform.SendNotification(channel,
            texts.Dictionary("타이틀", true).String(key, "")!, texts.Dictionary("설명", true).String(key, "")!,
            BlackboardNet.Clock.GetUtcNow().UtcDateTime.AddSeconds(delay), "push_small", "push_large");
    }
}
