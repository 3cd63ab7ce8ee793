using Engine;
using BattleTimer = Brix.IdleGame.Timer;

namespace Brix.Q5;

// Linking, logout and deletion. The player's folder holds every save and the key to a guest's: nothing here touches it.
public sealed partial class Setting
{
    private const string LinkBusy = "AccountLinking", LogoutBusy = "Logout", RemoveBusy = "RemoveAccount";
    private const DialogFlag Notice = DialogFlag.Close | DialogFlag.Confirm;
    private const DialogFlag Question = DialogFlag.Close | DialogFlag.Yes | DialogFlag.No;
    private const int SecondsToThink = 5;

    private static Social SignIn => Social.Defalut!;

    private static string LinkedID => Player.User.Dictionary("계정").String(Social.DefaultPlatform.ToString(), "") ?? "";

    public void AccountLinking()
    {
        if (LinkedID.Length > 0)
        {
            Toast.Refuse(Words.Of("설명/이미계정연동"));
            return;
        }
        LoadingIcon.Show(LinkBusy, "");
        // Signed out first, the player can choose which account it shall be.
        SignIn.TryLogout(() => SignIn.TryLogin(OnSocialLogin));
    }

    public void OnSocialLogin(bool success)
    {
        LoadingIcon.Hide(LinkBusy);
        string id = success ? Account.GetSocialID(SignIn.platform) : "";
        if (id.Length == 0) return;
        var request = new ListObject { Social.DefaultPlatform.ToString(), id, Account.User };
        Gateway.SendToWeb("AccountTracking", Json.Serialize(request), showLoding: true, AccountTracking);
    }

    public void AccountTracking(Web.Result result)
    {
        // A request that failed is sent again, and answers then.
        if (!result.IsSuccess) return;
        if ((result.data as DictionaryObject)?.Dictionary("User", false)?.ContainsKey("계정") == true)
            onAccountLinked.Raise();
        else TellTaken();
    }

    /// <summary>For a server that answers with the account to which the sign-in belongs.</summary>
    public void OnAccountCheck(Web.Result result)
    {
        if (!result.IsSuccess) return;
        if (result.data is string { Length: > 0 } owner && owner != Account.User)
        {
            TellTaken();
            return;
        }
        BehaviourManager.FixedOnceUpdate += () =>
        {
            var link = new ListObject { Social.DefaultPlatform.ToString(), Account.GetSocialID(SignIn.platform) };
            if (Press.Send("Account", link)) onAccountLinked.Raise();
        };
    }

    public void Logout()
    {
        string wayBack = LinkedID.Length > 0
            ? Words.Of("환경설정/계정으로돌아오기", PlayerWords.Untagged(LocalSignIn.NameOf(LinkedID)))
            : Words.Of("환경설정/손님으로돌아오기");
        DialogWindow.Show(new("", Words.Of("설명/로그아웃QnA", wayBack), Question)
        {
            onYes = () =>
            {
                LoadingIcon.Show(LogoutBusy, "");
                SignIn.TryLogout(OnLogout);
            },
        });
    }

    /// <summary>The account is left when the server has all that was done in it, and not before.</summary>
    public void OnLogout()
    {
        if (Field.Instance is null)
        {
            Leave();
            return;
        }
        BattleTimer.PauseCount++;
        Gateway.onGoodbye.Raise();
        Gateway.SendObject("GamePause", true, webResult: answer =>
        {
            // A request that failed is sent again, and answers then.
            if (answer.IsSuccess) Leave();
        });

        void Leave()
        {
            LoadingIcon.Hide(LogoutBusy);
            ClearCache();
            CheckoutGame(Words.Of("설명/로그아웃확인"));
        }
    }

    public void AccountDelete()
    {
        string hero = PlayerWords.Untagged(Player.User.String("Nickname", "")!);
        string question = Words.Of("설명/계정삭제QnA", hero, Player.User.Long("LV"));
        DialogWindow.Show(new("", question, Question)
        {
            costs = true,
            onShow = dialog => dialog.CountdownYes(SecondsToThink, Data.String("LocalString/예", "")),
            onYes = () =>
            {
                ClearCache();
                LoadingIcon.Show(RemoveBusy, "");
                SignIn.TryLogout(OnDeleteLogout);
            },
        });
    }

    public void OnDeleteLogout()
    {
        LoadingIcon.Hide(RemoveBusy);
        BattleTimer.PauseCount++;
        Gateway.SendQueue();
        Gateway.SendToWeb("Remove", null, showLoding: true, answer =>
        {
            if (answer.IsSuccess) DeleteAccount(Words.Of("설명/계정삭제확인"));
        });
        // Whatever came after it would be refused as another device's.
        Gateway.WebServer!.IsClosed = true;
    }

    public void DeleteAccount(string message)
    {
        Options.계정삭제 = true;
        CheckoutGame(message);
    }

    public void ClearCache() => ClearAppData();

    public void ClearAppData() => Downloads.Clear();

    /// <summary>
    /// Forgets the account. The title shows its login choice; a running game stands still behind the message.
    /// </summary>
    public void CheckoutGame(string message)
    {
        bool plays = Field.Instance is not null;
        Gateway.WebServer?.IsClosed = plays;
        Account.DeleteUserID();
        Options.Logout = true;
        if (!plays)
        {
            BattleTimer.PauseCount = 0;
            Scenes.Find("/Title")?.Get<KeyAction>()?.Action(LoginWindow.ChoiceAction);
            return;
        }
        BattleTimer.PauseCount++;
        ChatServer.Instance?.Leave();
        DialogWindow.Show(new("", message, DialogFlag.Quit));
    }

    private static void TellTaken() => DialogWindow.Show(new("", Words.Of("설명/타계정사용중"), Notice));
}
