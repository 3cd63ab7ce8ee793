/*
 * Checks how the client's first request decides what happens next: go on to a server, ask for an
 * update, show maintenance or offer another try. Begin queues the replies and then adds the
 * components, which connect by themselves during the following frames. The outcome is gathered in
 * events and, for the main test, joined into one string.
 */
using Brix;
using Brix.Server;
using Engine;
using Game.Tests.Session;
using static Play.SteppedTransport;

namespace Game.Tests.Title;

public sealed class ConnectTests : SessionTest
{
    private readonly List<string> events = [];

    public ConnectTests()
    {
        // Version 3 is the lower limit for the patch address: a reply with 7 gives "/7", one with
        // 1 or none gives "/3".
        Initialization.instance = new() { AppStore = new Initialization.GooglePlay { assetVersion = 3 } };
        // Emptied for each test, because the main test lists every key set here.
        Data.Root["Setting"] = new DictionaryObject();
    }

    /// <summary>
    /// Maintenance comes in seconds and is rounded up to whole minutes: 59 gives 1 minute, 7199
    /// gives 2 hours. The server last used wins over the newest, and 신규서버 is set when the newest
    /// isn't among the player's connections.
    /// </summary>
    [Theory]
    [InlineData("""{"Data":7,"Patch":"p","최신서버":"A","Connections":{"Q5.A":{}}}""", "completed, Q5.A, p/7")]
    [InlineData("""{"Data":1,"Patch":"p","최신서버":"A"}""", "completed, Q5.A, p/3, 신규서버")]
    [InlineData("""{"접속서버":"Q5.ko_1","최신서버":"ko_2","최신버전":"9.0.0"}""", "completed, Q5.ko_1, /3, 업데이트권유, 신규서버")]
    [InlineData("""{"최신서버":"A","Development":"1.1.0","Connections":{"Q5.A":{}}}""", "completed, Q5.A, /3, review")]
    [InlineData("""{"최신서버":"A","Development":"1.1.1","Connections":{"Q5.A":{}}}""", "completed, Q5.A, /3")]
    [InlineData("""{"Update":true,"점검":60}""", "update, 강제업데이트")]
    [InlineData("""{"점검":59}""", "0 h 1 m")]
    [InlineData("""{"점검":3600}""", "1 h 0 m")]
    [InlineData("""{"점검":7199}""", "2 h 0 m")]
    public void The_reply_says_how_the_player_goes_on(string reply, string expected)
    {
        Begin(Says(Packets.Answer(reply)));
        Frame(5);
        if (DialogWindow.Instance!.Object.Active) events.Add(DialogText);
        // Server and patch address are compared only when connecting was completed and no dialog
        // is open.
        if (events is ["completed"])
        {
            events.AddRange([Web.Server, AssetPatch.PatchUrl]);
            if (Options.검수버전) events.Add("review");
        }
        events.AddRange(Data.Root.Dictionary("Setting", true).Keys);
        // DialogText also holds the dialog's caption and button, which are removed to leave the
        // message.
        Assert.Equal(expected, string.Join(", ", events).Replace("알림", "").Replace("확인", ""));
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("Q5.A", false)]
    public void After_a_deletion_only_a_device_without_an_account_begins_anew(string last, bool isNew)
    {
        Options.계정삭제 = true;
        Begin(Says(Packets.Answer($$"""{"접속서버":"{{last}}"}""")));
        Frame(5);
        // The deletion mark is cleared as soon as the reply names a last server.
        Assert.Equal(isNew, Options.계정삭제);
    }

    [Fact]
    public void Without_a_server_the_player_tries_again_and_again()
    {
        Begin(Lost, Lost, Says("<html>"), Says("{}"));
        for (int i = 0; i < 3; i++)
        {
            Frame(30);
            // The count goes 2, 3, 4: each confirmation sends exactly one more request, and
            // HasNext shows that no second dialog queues up.
            Assert.Equal(i + 2, Transport.Sent.Count);
            Assert.False(DialogWindow.Instance!.HasNext);
            Assert.Contains("no server", DialogText);
            DialogWindow.Instance.OnConfirm();
        }
        Frame(30);
        Assert.Equal(["completed"], events);
        Assert.Equal("Q5.A", Web.Server);
    }

    private void Begin(params ReadOnlySpan<Delivery> answers)
    {
        // Queued before the components exist, so the first request already meets them.
        Transport.Expect(answers);
        Data.Root["TestTexts"] = Json.ToJsonObject("""{"connect":"no server","maintenance":"{0} h {1} m"}""");
        new SceneObject("PreServer").Add<PreServer>();
        new SceneObject("Connect").Add<Connect>(c =>
        {
            c.connectError = DataReference.Parse("TestTexts/connect");
            c.systemMessage = DataReference.Parse("TestTexts/maintenance");
            c.onCompleted.Bind(() => events.Add("completed"));
            c.onNeedUpdate.Bind(() => events.Add("update"));
        });
    }
}
