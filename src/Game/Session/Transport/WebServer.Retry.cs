using Engine;
using BattleTimer = Brix.IdleGame.Timer;

namespace Brix;

public sealed partial class WebServer
{
    private const string BusyKey = "패킷재전송", OtherDevice = "다른 기기에서 접속함", EpochError = "Epoch Error!!";

    /// <summary>The game is open all day: after so many seconds nobody is there to press the button.</summary>
    private static readonly Wait patience = new Wait.RealSeconds(60);

    private string? failure;
    private bool halted;
    private DialogMessage question;
    private DialogWindow? askedBy;

    /// <summary>The player goes on with the account on another device.</summary>
    public bool IsTakenOver { get; private set; }

    /// <summary>Sends what waits behind a dialog once more, for nobody will answer it: the program ends.</summary>
    internal void TryLastTime()
    {
        if (halted) return;
        flag &= ~Flag.Retry;
        TrySend();
    }

    private void ShowErrorMessage(string error)
    {
        BattleTimer.Stop = true;
        // The requests behind the failed one may hold the sign.
        LoadingIcon.Instance?.StandsAside = true;
        IsTakenOver = error == OtherDevice;
        halted = IsTakenOver || error.StartsWith(EpochError, StringComparison.Ordinal);
        if (halted)
        {
            Ask(IsTakenOver ? duplicateError : epochError, DialogFlag.Quit, null);
            return;
        }
        // Who is away isn't called each minute.
        if (failure is not null) DialogWindow.Instance?.Object.Hush();
        failure = error;
        Guard(() => onNewtorkError?.Invoke(error));
        Ask(HostTrouble.Explain(webError), DialogFlag.Confirm, RetryServerPacket);
    }

    private void RetryServerPacket()
    {
        // The button can be pressed again while the dialog closes.
        if ((flag & Flag.Retry) == 0) return;
        LoadingIcon.Instance?.StandsAside = false;
        LoadingIcon.Show(BusyKey, "");
        flag = 0;
        TrySend();
    }

    /// <summary>After a success the battle goes on, if a failure had stopped it.</summary>
    private void Recover()
    {
        if (failure is not { } error) return;
        failure = null;
        BattleTimer.Stop = false;
        onNewtorkRecovery?.Invoke(error);
    }

    private void Ask(string text, DialogFlag buttons, Action? confirm)
    {
        Routine? alone = null;
        question = new("", text, buttons) { onConfirm = confirm };
        if (confirm is not null)
        {
            question.onShow = dialog => alone = BehaviourManager.AddCoroutine(ConfirmLater(dialog));
            question.onClose = _ => BehaviourManager.RemoveCoroutine(alone);
        }
        askedBy = DialogWindow.Instance;
        DialogWindow.Show(question);
    }

    private static IEnumerator<Wait?> ConfirmLater(DialogWindow dialog)
    {
        yield return patience;
        if (dialog.Alive) dialog.OnConfirm();
    }

    /// <summary>A dialog goes with its scene, but the line can't move on without the answer.</summary>
    private void AskAgain(string scene)
    {
        if ((flag & Flag.Retry) == 0 || askedBy == DialogWindow.Instance) return;
        // Asked while there was no dialog, the question has waited for this one.
        bool isShown = askedBy is null;
        askedBy = DialogWindow.Instance;
        if (!isShown) DialogWindow.Show(question);
    }
}
