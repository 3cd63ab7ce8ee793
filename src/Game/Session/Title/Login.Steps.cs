using Brix.Server;
using Brix.UI;
using Engine;

namespace Brix;

public sealed partial class Login
{
    private const string BusyKey = "로그인";

    private string chatTicket = "\"\"";
    private bool showNotifies;

    /// <summary>One login after the other, until one succeeds: after each failure the player is asked.</summary>
    private IEnumerator<Wait?> LogIn()
    {
        (string social, string platform) = Social.LastLogin is { } last
            ? (Account.GetSocialID(last), last.ToString())
            : ("", "");
        Set(Flag.LoginSuccess, false);
        Social.LastLogin = null;
        if (Options.Logout)
        {
            Options.Logout = Options.계정삭제 = false;
            Account.DeleteUserID();
        }

        bool isFirst = WebServer.Instance is null;
        if (isFirst) yield return new Wait.Nested(HandInUnanswered());

        Web.Result? result = null;
        Web.Instance!.Post(() => Web.Instance.LoginPacket(Assets.LastVersion, social, platform), answer =>
            result = answer);
        while (result is null) yield return null;
        if (result.Value is not { IsSuccess: true, data: DictionaryObject reply })
        {
            LoadingIcon.Hide(BusyKey);
            if (result.Value.error is HostWords.WrongPassword or HostWords.TooManyPasswords) Refuse();
            else if (result.Value.error == HostWords.AccountRemoved) Forget();
            else HostTrouble.Ask(relogin.Get(""), () => TryAgain(social, platform));
            yield break;
        }
        LoadingIcon.Hide(BusyKey);
        if (isFirst) UnansweredCalls.Delete();
        Install(reply);
        Recommend();
        Set(Flag.LoginSuccess, true);
    }

    /// <summary>
    /// Before the login, which ends the session in which an earlier run has made these calls. The server runs none
    /// twice, so they are handed in once more when one gets lost.
    /// </summary>
    private static IEnumerator<Wait?> HandInUnanswered()
    {
        if (UnansweredCalls.Read() is not { Count: > 0 } left) yield break;
        Exception? fault = null;
        for (int attempt = 0; attempt < 2; attempt++)
        {
            Task arriving = Web.Instance!.HandIn(left);
            while (!arriving.IsCompleted) yield return null;
            fault = arriving.Exception;
            if (fault is null) yield break;
        }
        Log.Warn($"The last calls of the earlier run are lost: {fault!.GetBaseException().Message}");
    }

    private void Refuse()
    {
        Account.IsRefused = true;
        onRefused.Raise("다시들어오기");
    }

    /// <summary>As if the account had been deleted here. The device may have another one, a guest's.</summary>
    private void Forget()
    {
        Account.DeleteUserID();
        Options.Logout = true;
        Options.계정삭제 = Web.LastServerKey.Length == 0;
        onRefused.Raise("삭제된계정");
    }

    /// <summary>The sign-in that led here still counts.</summary>
    private void TryAgain(string social, string platform)
    {
        if (social.Length > 0) Social.LastLogin = Platforms.NameToPlatform(platform);
        LoadingIcon.Show(BusyKey, "");
        Run(LogIn());
    }

    private void Install(DictionaryObject reply)
    {
        DictionaryObject user = reply.Dictionary("User", true), letterbox = reply.Dictionary("Letterbox", true);
        Data.Root["Rankers"] = Rankers.ListToDictionary(reply.List("Rankers", true));
        chatTicket = Json.Serialize(reply.String("Chat", ""));
        if (user.Bool("해킹")) onBlockUser.Raise();
        Web.Instance!.Login(user);
        if (ChangeAccount)
        {
            ChangeAccount = false;
            ApiGateway.Instance!.UpdateData(user, letterbox);
        }
        else
        {
            ApiGateway.Instance!.Initialize(user, letterbox);
            InApp.Instance?.Initialize();
        }
    }

    /// <summary>
    /// Notices and the recommended update are shown once in a run, and not on a day for which the player hid them.
    /// </summary>
    private void Recommend()
    {
        DictionaryObject setting = Data.Root.Dictionary("Setting", true);
        bool hidden = IsDay(Options.NotifiesHide, Web.Timer.Epoch);
        if (showNotifies || hidden) setting["공지그만보기"] = true;
        // The notices' switch is for one day, and off again on the next.
        if (!hidden) Options.NotifiesHide = 0;
        showNotifies = true;
        if (IsDay(Options.HideUpdateDialog, BlackboardNet.Epoch)) setting.Remove("업데이트권유");
    }

    private static bool IsDay(long stored, long now) =>
        Web.Timer.TotalLocalDays(stored) == Web.Timer.TotalLocalDays(now);
}
