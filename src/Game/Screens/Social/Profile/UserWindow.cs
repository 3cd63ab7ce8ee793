using Brix.UI;
using Engine;

namespace Brix.Q5;

/// <summary>
/// The profile of one player. On his own he chooses face, hat and costume; another's is fetched from the server and
/// offers friendship, a whisper and a block.
/// </summary>
public sealed partial class UserWindow : Component
{
    private const string BusyKey = "UserWindow";

    private bool show = true, opening;
    private string userID = "";
    private DictionaryObject? user;

    // Counts the requests, so that the answer to an earlier one is known.
    private int asked;

    public required ModelBehaviour player { get; init; }
    public ModelBehaviour[] partners { get; set; } = [];
    public required Label ServerText { get; init; }
    public required Label NickNameText { get; init; }

    public SceneEvent<bool> onShow { get; } = new();
    public SceneEvent onSelf { get; } = new();
    public SceneEvent onAnother { get; } = new();

    public bool IsAnother { get; private set; }

    /// <summary>The row that last opened the window. It may show somebody else by now.</summary>
    public IUser? OtherUser { get; private set; }

    /// <summary>The shown document; empty while there is none.</summary>
    public DictionaryReader User => user;

    /// <summary>Off while the window is being filled, with the busy sign up.</summary>
    public bool Show
    {
        set
        {
            if (value == show) return;
            show = value;
            if (value) LoadingIcon.Hide(BusyKey);
            else LoadingIcon.Show(BusyKey, "");
            onShow.Raise(value);
        }
    }

    public void ShowSelf()
    {
        Open(Account.User);
        ShowOwn();
    }

    public void ShowAnother(IUser user)
    {
        if (user.UserID == Account.User) ShowSelf();
        else ShowAnother((OtherUser = user).Nickname, user.UserID);
    }

    public void ShowAnother(string nickname, string userID = "")
    {
        Open(userID);
        Show = false;
        int request = asked;
        PlayerSearch.Ask(userID, nickname, result =>
        {
            if (request != asked) return;
            // After an error the player is asked whether to try again, and the busy sign would lie above the question.
            if (result.IsSuccess) OnAnotherUser(result.data as DictionaryObject, nickname);
            else GiveUp();
        });
    }

    public void SetNickName() => NickNameText.Text = PlayerWords.OneLine(User.String("Nickname", ""));

    /// <summary>Whoever opens the door without naming a player means himself.</summary>
    internal void OnDoorOpened()
    {
        if (opening) return;
        Forget();
        userID = Account.User;
        ShowOwn();
    }

    protected override void OnCreated() => MakeChoices();

    protected override void OnEnabled()
    {
        TryAddHelmetZ();
        ApiGateway.Instance?.onGoodbye.Add(CheckCostumeSend);
    }

    protected override void OnDisabled()
    {
        ApiGateway.Instance?.onGoodbye.Remove(CheckCostumeSend);
        if (!BehaviourManager.ApplicationQuit) Forget();
    }

    private void Open(string id)
    {
        Forget();
        userID = id;
        opening = true;
        Doors.Open(ProfileDoor.Key);
        opening = false;
    }

    private void GiveUp()
    {
        Forget();
        Doors.Close(ProfileDoor.Key);
    }

    private void Forget()
    {
        CheckCostumeSend();
        Gains.Clear();
        userID = "";
        user = null;
        asked++;
        Show = true;
    }

    private void ShowOwn()
    {
        ShowUser(Data.Root.Dictionary("User", true));
        IconsUpdate();
        onSelf.Raise();
        IsAnother = false;
        WardrobeUpdate();
        Gains.AddBelow("User", [.. currencies, "LV", "스테이지/오픈"]);
    }

    private void OnAnotherUser(DictionaryObject? found, string nickname)
    {
        if (found is null)
        {
            PlayerSearch.TellNotFound(nickname);
            GiveUp();
            return;
        }
        if (userID.Length == 0) userID = found.String("ID", "");
        if (userID == Account.User)
        {
            ShowOwn();
            return;
        }
        IsAnother = true;
        ShowUser(OtherPlayer.Mended(found));
        onAnother.Raise();
        RefreshEntries();
    }

    private void ShowUser(DictionaryObject shown)
    {
        Show = false;
        user = shown;
        ServerText.Text = Words.Of("채팅/서버", PlayerWords.OneLine(User.String("서버", Web.BaseServer).Replace('_', ' ')));
        player.SetCharacter(User.List("장착"), _ => OnLoadPlayer(), User.String("CreatureID", null));
        for (int slot = 0; slot < partners.Length; slot++)
        {
            string key = User.List("동료선택").String(slot, "");
            partners[slot].Object.Active = key.Length > 0;
            if (key.Length > 0) partners[slot].SetPartner(key, PartnerLevel(key));
        }
    }

    private int PartnerLevel(string key) => Math.Max(0, User.Dictionary("동료정보").List(key).Int(0));
}
