/*
 * Checks what NicknameInput reports for a new name. Toasts and callbacks write to one events list,
 * so the expected strings also fix their order: the toast, then success or failure, then "guest"
 * if the player still has a guest's name.
 */
using Brix;
using Engine;
using Game.Tests.Session;

namespace Game.Tests.Title;

public sealed class NicknameTests : SessionTest
{
    /// <summary>
    /// A name of 13 letters and one like a guest's are refused without a request. Only the server
    /// knows that a name is taken, so that case costs one. Keeping the present name succeeds
    /// without asking, even though it is a guest's.
    /// </summary>
    [Theory]
    [InlineData("달토끼", "done success", 1)]
    [InlineData("열세글자나되는너무긴이름이", "bad failed guest", 0)]
    [InlineData("guest12", "bad failed guest", 0)]
    [InlineData("", "done success guest", 0)]
    [InlineData("임자있음", "taken failed guest", 1)]
    public void A_name_is_taken_when_it_is_good_and_free(string name, string expected, int requests)
    {
        // Another account takes the name first. Its request is not among those counted at the end,
        // or the cases with 0 would fail.
        Login("another");
        Gateway.SendToWeb("Nickname", Json.Serialize("임자있음"), false, null);
        Frame(3);
        Account.DeleteUserID();
        Login();
        List<string> events = [];
        Data.Root["TestTexts"] = new DictionaryObject { ["yes"] = "done", ["no"] = "bad", ["late"] = "taken" };
        NicknameInput input = new SceneObject("Name").Add(new NicknameInput
        {
            nicknameChanged = DataReference.Parse("TestTexts/yes"),
            badWordsWarning = DataReference.Parse("TestTexts/no"),
            takenWarning = DataReference.Parse("TestTexts/late"),
        });
        Toast.Instance!.onShow.Add(events.Add);
        input.onChangeSuccess.Bind(() => events.Add("success"));
        input.onChangeFailed.Bind(() => events.Add("failed"));
        input.onIsGuest.Bind(() => events.Add("guest"));
        // An empty one stands for the name he has.
        input.SetNickname(name.Length > 0 ? name : User.String("Nickname", "")!);
        Frame(5);
        Assert.Equal(expected, string.Join(" ", events));
        Assert.Equal(requests, Transport.Methods.Count(method => method == "Nickname"));
    }

    [Fact]
    public void A_bad_network_says_nothing_about_the_name()
    {
        Login();
        List<string> events = [];
        NicknameInput input = new SceneObject("Name").Add<NicknameInput>();
        input.onChangeSuccess.Bind(() => events.Add("success"));
        input.onChangeFailed.Bind(() => events.Add("failed"));
        // A lost request is neither success nor failure: nothing is reported until the player
        // confirms the dialog and the retry is answered.
        Transport.Expect(SteppedTransport.Lost);
        input.SetNickname("달토끼");
        Frame(5);
        Assert.Empty(events);
        DialogWindow.Instance!.OnConfirm();
        Frame(5);
        Assert.Equal(["success"], events);
    }
}
