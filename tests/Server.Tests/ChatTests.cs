/*
 * Runs the chat of an in-process TestServer with two players, the rabbit and the magpie, and
 * checks what it sends, stores and refuses. A Talker logs a Device in, opens a ChatMember whose
 * callback puts the newest frame into Last, and sends frames straight to the server's chat. The
 * tests read Last right after sending, without waiting. Restarts in between show what was stored
 * and not merely held in memory. Joining comes before talking, because Join presents the ticket
 * that the login brought.
 */
using Brix.Server;

namespace Brix.Host.Tests;

public class ChatTests
{
    private const string Channel = "ko.A";

    [Fact]
    public void Lines_tell_who_really_speaks_and_their_ids_go_on_after_a_restart()
    {
        using var server = new TestServer();
        Talker rabbit = new(server, "달토끼야"), magpie = new(server, "까치까치");
        // A ticket that the server didn't issue is refused, even with the right ID beside it.
        rabbit.Send(ChatFrames.Join(Channel, rabbit.ID, "\"made up\""));
        Assert.Equal("채널에 들어갈 수 없습니다.", rabbit.Last.String("Error", ""));
        rabbit.Join();
        magpie.Join();
        rabbit.Lead();

        // Apart from the text, the sender forges what he can. The server writes the name, the
        // hero, the ID and the entries at index 4 and 5 itself, as the expected line shows.
        rabbit.Send(ChatFrames.Chat(Channel, """[0,"admin","Z","안녕 \"모두\"","x",0,0,"somebody","Z"]"""));
        Assert.Equal($$"""{"1":[0,"달토끼야","A","안녕 \"모두\"",1798243200,"A",0,"{{rabbit.ID}}","A"]}""",
            Json.Serialize(magpie.Last.Dictionary("Chattings", false)));

        server.Restart();
        magpie.Join();
        Assert.Equal(["1"], magpie.Last.Dictionary("Chattings", true).Keys);
        for (int i = 0; i < 5; i++) magpie.Send(ChatFrames.Chat(Channel, """[0,"","","또 왔어요"]"""));
        Assert.Equal(["6"], magpie.Last.Dictionary("Chattings", true).Keys);
        // The sixth line without a pause is one too many.
        magpie.Send(ChatFrames.Chat(Channel, """[0,"","","또 왔어요"]"""));
        Assert.Equal("말이 너무 빠릅니다. 잠시 뒤에 다시 보내 주세요.", magpie.Last.String("Error", ""));

        // A second connection brings no new allowance: the limit counts the player's lines, not
        // the connection's.
        magpie.Connect();
        magpie.Join();
        magpie.Send(ChatFrames.Chat(Channel, """[0,"","","다른 줄로 왔어요"]"""));
        Assert.Equal("말이 너무 빠릅니다. 잠시 뒤에 다시 보내 주세요.", magpie.Last.String("Error", ""));

        // A minute between the lines keeps them under the limit.
        for (int i = 0; i < 20; i++)
        {
            server.Clock.Pass(60);
            magpie.Send(ChatFrames.Chat(Channel, """[0,"","","오래 있어요"]"""));
        }
        server.Restart();
        magpie.Connect();
        magpie.Join();
        // The refused lines used up no id, so the twenty lines run from 7 to 26. Those are what a
        // join brings; 1 to 6 are no longer among them.
        Assert.Equal(Enumerable.Range(7, 20).Select(id => $"{id}"), magpie.Last.Dictionary("Chattings", true).Keys);
    }

    [Fact]
    public void Friends_must_have_asked_and_blocked_players_are_not_heard()
    {
        using var server = new TestServer();
        Talker rabbit = new(server, "달토끼야"), magpie = new(server, "까치까치");
        rabbit.Join();
        magpie.Join();
        rabbit.Lead();

        // Nobody has asked yet, so accepting must not make a friendship.
        magpie.SendTo("FriendAccept", rabbit, "[]");
        Assert.Empty(rabbit.List("Friends"));
        rabbit.SendTo("FriendRequest", magpie, "[]");
        Assert.Equal($$"""{"{{rabbit.ID}}":["달토끼야","A",0]}""", Json.Serialize(magpie.Last["FriendRequests"]));
        magpie.SendTo("FriendAccept", rabbit, "[]");
        // The rabbit, put first by Lead, showed 0 as third entry; the magpie, who was entered in
        // no ranking, shows -1.
        Assert.Equal($$"""{"{{magpie.ID}}":["까치까치","A",-1]}""", Json.Serialize(rabbit.Last["Friends"]));

        rabbit.SendTo("Whisper", magpie, """{"Message":[2,"","","쉿"]}""");
        // Kept as an object, because a later frame would replace Last with another one.
        // Assert.Same below uses that to prove silence.
        DictionaryObject heard = magpie.Last;
        Assert.Equal(rabbit.ID, heard.String("Another", ""));
        Assert.Contains("쉿", heard.Dictionary("Whisper", true).String("0000000001", ""));
        Assert.Equal($$"""{"{{rabbit.ID}}":[1,0,0]}""", Json.Serialize(heard["WhisperConfirm"]));
        // The sender can fetch the same conversation, under the ID of the other one.
        rabbit.SendTo("GetWhispers", magpie, "null");
        Assert.Equal((magpie.ID, Json.Serialize(heard["Whisper"])),
            (rabbit.Last.String("Another", ""), Json.Serialize(rabbit.Last["Whisper"])));

        // Blocks the rabbit and also claims marks that are too high: 9 and 9 after a single
        // whisper.
        magpie.Send(ChatFrames.Upload(magpie.ID, Channel,
            $$$"""{"Block":{"{{{rabbit.ID}}}":["달토끼야","A",-1]},"WhisperConfirm":{"{{{rabbit.ID}}}":[9,9,5]}}"""));
        rabbit.SendTo("Whisper", magpie, """{"Message":[2,"","","들려?"]}""");
        Assert.Same(heard, magpie.Last);
        server.Restart();
        magpie.Join();
        // The first two numbers are held at the one whisper that arrived, while the 5 is taken as
        // sent. The whisper after the block hasn't raised the first number either.
        Assert.Equal($$"""{"{{rabbit.ID}}":[1,1,5]}""", Json.Serialize(magpie.Last["WhisperConfirm"]));
        rabbit.Join();
        Assert.Equal([magpie.ID], rabbit.List("WhisperConfirm").Keys);
    }

    [Fact]
    public void What_arrives_while_a_list_is_sent_stays_and_nothing_read_is_unread_again()
    {
        using var server = new TestServer();
        Talker rabbit = new(server, "달토끼야"), magpie = new(server, "까치까치");
        rabbit.Join();
        magpie.Join();
        Assert.True(magpie.Last.Bool(ChatFrames.Merges));
        rabbit.SendTo("FriendRequest", magpie, "[]");
        rabbit.SendTo("Whisper", magpie, """{"Message":[2,"","","쉿"]}""");
        Assert.Equal([magpie.ID], rabbit.List("Whisperers").Keys);
        // Whispers, requests and acceptances addressed to oneself are answered as if there were no
        // such player.
        foreach ((string function, string json) in ((string, string)[])
            [("Whisper", """{"Message":[2,"","","나야"]}"""), ("FriendRequest", "[]"), ("FriendAccept", "[]")])
        {
            rabbit.SendTo(function, rabbit, json);
            Assert.Equal("그런 플레이어가 없습니다.", rabbit.Last.String("Error", ""));
        }
        Upload(magpie, $$$"""{"WhisperConfirm":{"{{{rabbit.ID}}}":[1,1,7]}}""");

        // Whole lists, written before all that.
        Upload(magpie, $$$"""
            {"FriendRequests":{"other":null},"Whisperers":{},"Friends":{"x":["하나","A",1]},
             "WhisperConfirm":{"{{{rabbit.ID}}}":[0,0,0]}}
            """);
        // Adds y beside x instead of replacing the list. Only an explicit null, as in the next
        // upload, takes an entry out.
        Upload(magpie, """{"Friends":{"y":["둘둘","A",2]}}""");
        Upload(magpie, """{"Friends":{"x":null}}""");
        magpie.Join();
        // The upload left the rabbit out of both lists, but a missing key removes nothing.
        Assert.Equal([rabbit.ID], magpie.List("FriendRequests").Keys);
        Assert.Equal([rabbit.ID], magpie.List("Whisperers").Keys);
        Assert.Equal(["y"], magpie.List("Friends").Keys);
        // The uploaded zeros were older than what had been read, so the marks stay where they
        // were.
        Assert.Equal($$"""{"{{rabbit.ID}}":[1,1,7]}""", Json.Serialize(magpie.Last["WhisperConfirm"]));
    }

    [Fact]
    public void A_block_takes_the_request_back_and_a_friendship_answers_both_requests()
    {
        using var server = new TestServer();
        Talker rabbit = new(server, "달토끼야"), magpie = new(server, "까치까치");
        rabbit.Join();
        magpie.Join();
        rabbit.SendTo("FriendRequest", magpie, "[]");
        Upload(rabbit, $$$"""{"Block":{"{{{magpie.ID}}}":["까치까치","A",-1]}}""");
        // Fails on a missing list too, so the magpie must really have been sent an emptied one.
        Assert.Empty((DictionaryObject)magpie.Last["FriendRequests"]!);
        // The request went with the block, so there is nothing left to accept.
        magpie.SendTo("FriendAccept", rabbit, "[]");
        Assert.Empty(rabbit.List("Friends"));

        Upload(rabbit, $$$"""{"Block":{"{{{magpie.ID}}}":null}}""");
        rabbit.SendTo("FriendRequest", magpie, "[]");
        // A list that was on its way may have brought the request back to the device.
        Upload(magpie, $$$"""{"FriendRequests":{"{{{rabbit.ID}}}":null}}""");
        // Declining is answered with the list that is left, so a device that still shows the
        // request can drop it.
        Assert.Equal("""{"FriendRequests":{}}""", Json.Serialize(magpie.Last));
        rabbit.SendTo("FriendRequest", magpie, "[]");
        // Now both have asked; a single acceptance has to clear the rabbit's list as well.
        magpie.SendTo("FriendRequest", rabbit, "[]");
        magpie.SendTo("FriendAccept", rabbit, "[]");
        Assert.Equal([magpie.ID], rabbit.List("Friends").Keys);
        Assert.Empty((DictionaryObject)rabbit.Last["FriendRequests"]!);
        // With null the same function ends the friendship, for the other side too.
        magpie.SendTo("FriendAccept", rabbit, "null");
        Assert.Empty((DictionaryObject)rabbit.Last["Friends"]!);
        // The rabbit's old acceptance can't revive it, because the magpie's request was used up by
        // the friendship.
        rabbit.SendTo("FriendAccept", magpie, "[]");
        Assert.Empty(magpie.List("Friends"));
    }

    [Fact]
    public void A_friendship_with_a_deleted_account_ends_like_any_other()
    {
        using var server = new TestServer();
        Talker rabbit = new(server, "달토끼야"), magpie = new(server, "까치까치");
        rabbit.Join();
        magpie.Join();
        rabbit.SendTo("FriendRequest", magpie, "[]");
        magpie.SendTo("FriendAccept", rabbit, "[]");
        magpie.Delete();
        // The other side no longer exists, yet the rabbit must get rid of the entry without an
        // error.
        rabbit.SendTo("FriendAccept", magpie, "null");
        Upload(rabbit, $$$"""{"Friends":{"{{{magpie.ID}}}":null}}""");
        Assert.DoesNotContain("Error", rabbit.Last.Keys);
        rabbit.Join();
        Assert.Empty(rabbit.List("Friends"));
    }

    [Fact]
    public void Strangers_fill_nobodys_lists_beyond_a_hundred()
    {
        using var server = new TestServer();
        Talker rabbit = new(server, "달토끼야"), magpie = new(server, "까치까치");
        DictionaryObject requests = [], partners = [], marks = [];
        for (long i = 0; i < 100; i++)
        {
            requests[$"p{i}"] = partners[$"p{i}"] = new ListObject { "이름", "A", -1L };
            // The first number falls from 100 for p0 to 1 for p99, which makes p99 the one to give
            // way.
            marks[$"p{i}"] = new ListObject { 100 - i, 0L, 0L };
        }
        // Written straight to the table before the magpie joins, so that her join finds full
        // lists.
        _ = server.World.Database.Save([new("INSERT OR REPLACE INTO social VALUES (?1, ?2)", magpie.ID, Json.Serialize(
            new DictionaryObject
            {
                ["FriendRequests"] = requests,
                ["Whisperers"] = partners,
                ["WhisperConfirm"] = marks,
            }))]);
        rabbit.Join();
        magpie.Join();
        rabbit.SendTo("FriendRequest", magpie, "[]");
        // A full list of requests refuses the newcomer, whereas a full list of whisperers lets him
        // in and drops the partner with the lowest mark.
        Assert.Equal("상대가 받은 친구 요청이 너무 많습니다.", rabbit.Last.String("Error", ""));
        rabbit.SendTo("Whisper", magpie, """{"Message":[2,"","","쉿"]}""");
        Assert.Equal(
            (100, true, false),
            (magpie.List("Whisperers").Count, magpie.List("Whisperers").ContainsKey(rabbit.ID),
                magpie.List("Whisperers").ContainsKey("p99")));
    }

    private static void Upload(Talker talker, string json) => talker.Send(ChatFrames.Upload(talker.ID, Channel, json));

    /// <summary>A player with a chat connection.</summary>
    private sealed class Talker
    {
        private readonly TestServer server;
        private readonly Device device;
        /// <summary>
        /// Set by Connect, which the constructor calls last. Later connections replace it here, but
        /// the earlier ones stay open.
        /// </summary>
        private ChatMember member = null!;

        /// <summary>
        /// Goes the way of a real player, so that the name and the hero in the expected frames come
        /// from his account.
        /// </summary>
        public Talker(TestServer server, string nickname)
        {
            this.server = server;
            device = server.NewDevice();
            device.Login();
            device.Call("SelectCharacter", "A");
            device.Send();
            device.Ask("Nickname", nickname);
            Connect();
        }

        public string ID => device.ID;

        /// <summary>
        /// The newest frame from any of his connections, as their callbacks all write here.
        /// </summary>
        public DictionaryObject Last { get; private set; } = [];

        /// <summary>Opens a connection, beside those that he has.</summary>
        public void Connect() =>
            member = new(text => Last = (DictionaryObject)Json.ToJsonObject(text, TextOrigin.Chat)!);

        public void Join() => Send(ChatFrames.Join(Channel, ID, Json.Serialize(device.ChatTicket)));

        /// <summary>Makes him the first of the ranking.</summary>
        public void Lead() =>
            server.World.Rankings.Enter(Rankings.Stages, server.World.Accounts.Find(ID)!, long.MaxValue, []);

        /// <summary>
        /// The account goes first and the connection after it, so the chat sees a member leave
        /// whose account is gone.
        /// </summary>
        public void Delete()
        {
            device.Ask("Remove");
            server.Chat.Leave(member);
        }

        public void Send(string frame) => server.Chat.Receive(member, frame);

        /// <summary>
        /// The json is the function's argument: "[]" asks or accepts, "null" takes back.
        /// </summary>
        public void SendTo(string function, Talker target, string json) =>
            Send(ChatFrames.To(function, ID, Channel, target.ID, json));

        public DictionaryObject List(string name) => Last.Dictionary(name, true);
    }
}
