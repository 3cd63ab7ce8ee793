/*
 * Checks the chat client against a stepped connection that the test plays the server on. NextSent
 * takes what the client sent, Say delivers a frame and waits until it was handled, and Join does
 * both to reach a confirmed channel. The tests then look at the lines shown, at Data.Root under
 * "Chattings" and at the receivers bound by name. Those receivers and the data are static, so
 * tests unbind or remove what they leave there.
 */
using Brix;

namespace Game.Tests.Session;

public class ChatServerTests : SessionTest
{
    private const string Channel = "ko.A";

    private readonly Queue<SteppedChat> lines = new([new(), new()]);
    private readonly ChatServer chat;
    private SteppedChat line = null!;
    private string shown = "";

    public ChatServerTests()
    {
        // Each new connection takes the next prepared line, and the field line follows it, so the
        // helpers speak to the newest connection. Dequeue throws when more connections are opened
        // than were prepared.
        chat = new(Transport, () => line = lines.Dequeue());
        chat.Initialize();
        chat.BindOnUpdate(list => shown = string.Join(' ', list.Select(text => text)));
    }

    [Fact]
    public void A_channel_is_joined_once_there_is_a_connection_and_again_after_it_broke()
    {
        chat.Join(Channel, "me", "\"ticket\"");
        Assert.Equal(
            """{"action":"message","data":{"Function":"Join","Channel":"ko.A","UserID":"me","Message":"ticket"}}""",
            NextSent());
        Assert.Equal("ws://127.0.0.1:1/secret/chat", line.Url);
        // Not sent, as the server hasn't confirmed the channel yet. The same goes for the second
        // Join below, which asks for what is already joined: the next message out is the Chat.
        chat.Message("too early");
        Assert.False(ChatServer.Activate);
        Say("""{"Channel":"ko.A"}""");
        Assert.True(ChatServer.Activate);
        chat.Join(Channel, "me", "\"ticket\"");
        chat.Message(new ListObject { 0L, "안녕 \"모두\"" });
        Assert.Equal(
            """{"action":"message","data":{"Function":"Chat","Channel":"ko.A","Message":[0,"안녕 \"모두\""]}}""",
            NextSent());

        lines.Clear();
        // The first new connection is refused, which raises Error; the second is accepted, and the
        // client must then send its Join again unasked.
        foreach (bool refused in (bool[])[true, false]) lines.Enqueue(new() { IsRefused = refused });
        line.Break();
        Until(() => chat.Error);
        Assert.False(ChatServer.Activate);
        Assert.Contains("\"Join\"", NextSent());
        Assert.False(chat.Error);
    }

    [Fact]
    public void The_newest_lines_are_shown_in_order_without_gaps()
    {
        Join();
        Say("""{"Channel":"ko.A","Chattings":{"7":"c","5":"a","9":"e","6":"b","x":"?"}}""");
        // Sorted by number, 5, 6 and 7 follow one another; 9 waits because 8 is missing, and "x"
        // is no number. Once 8 comes, both are shown.
        Assert.Equal("a b c", shown);
        Say("""{"Channel":"ko.A","Chattings":{"8":"d"}}""");
        Assert.Equal("a b c d e", shown);
        Say(Lines(10, 20));
        Assert.Equal(string.Join(' ', Enumerable.Range(10, 20)), shown);
        // Line 30 never comes.
        Say(Lines(31, 21));
        // The gap at 30 isn't waited for without end: 31 to 51 are 21 lines, of which the newest
        // 20 start at 32.
        Assert.Equal(string.Join(' ', Enumerable.Range(32, 20)), shown);

        chat.Join("ko.B", "me", "0");
        NextSent();
        Say("""{"Channel":"ko.A","Chattings":{"53":"late"}}""");
        Say("""{"Channel":"ko.B","Chattings":{"52":"z"}}""");
        Assert.Equal("z", shown);
    }

    [Fact]
    public void Whoever_changes_the_language_talks_with_those_who_speak_it()
    {
        int moves = 0;
        chat.OnMove += () => moves++;
        new Setup { Languages = [new("ko", ""), new("en", "")] }.Initialize();
        foreach (string language in (string[])["ko", "en"])
        {
            Setup.Instance!.CurrentISO = language;
            // Once OnMove has been raised the test joins no more, so a Join after that has to come
            // from the chat itself.
            if (moves == 0) chat.Join(ChatServer.OwnChannel, "me", "0");
            Assert.Contains($"\"Channel\":\"{language}.A\"", NextSent());
            Say($"{{\"Channel\":\"{language}.A\"}}");
        }
        Assert.Equal(1, moves);
    }

    [Fact]
    public void Frames_reach_the_data_and_whoever_waits_for_them()
    {
        List<string> heard = [];
        Action<DictionaryObject> receiver = frame =>
        {
            if (frame.Dictionary("Whisper", true).Count > 0) heard.Add(Json.Serialize(frame["Whisper"]));
        };
        ChatServer.BindRecv("Whisper", receiver);
        Data.Root.Remove("Chattings");
        chat.Join(Channel, "me", "0");
        NextSent();
        // Arrives before the channel is confirmed, so it must leave nothing in the data.
        line.Say("""{"Friends":{"early":1}}""");
        Say("""{"Channel":"ko.A"}""");
        Assert.False(Data.Root.Dictionary("Chattings", true).ContainsKey("Friends"));
        // A frame that can't be read is passed over; Say returns only if the connection still
        // handles the next one.
        Say("no JSON");
        // Three kinds in one frame: Ping is answered, Friends is stored, and Whisper goes to its
        // receiver only. Each whisper is JSON inside a string, and is unpacked into a list before
        // the receiver gets it.
        Say("""{"Ping":true,"Friends":{"a":1},"Whisper":{"1":"[\"쉿\",\"$#:x = 1\"]"}}""");
        Assert.Equal("""{"action":"message","data":{"Function":"Ping","Channel":"ko.A"}}""", NextSent());
        Assert.Equal(["""{"1":["쉿","$#:x = 1"]}"""], heard);
        DictionaryObject stored = Data.Root.Dictionary("Chattings", true);
        Assert.Equal("""{"a":1}""", Json.Serialize(stored["Friends"]));
        Assert.False(stored.ContainsKey("Ping") || stored.ContainsKey("Whisper"));
        bool goesOn = false;
        Action<DictionaryObject> other = _ => goesOn = true;
        ChatServer.BindRecv("Whisper", other);
        ChatServer.UnbindRecv("Whisper", receiver);
        Say("""{"Whisper":{"2":"[]"}}""");
        // The count stays at 1 because the first receiver is unbound, while the other one under
        // the same name is still called.
        Assert.Equal((1, true), (heard.Count, goesOn));
        ChatServer.UnbindRecv("Whisper", other);

        // Read here, before the host had heard of it.
        stored.Dictionary("WhisperConfirm", true)["p"] = new ListObject { 5L, 5L, 9L };
        // Each place keeps the larger number: [5,5,9] and [6,2,0] give [6,5,9]. So a late frame
        // can't take back what was read here; "q" is new and taken as it is.
        Say("""{"WhisperConfirm":{"p":[6,2,0],"q":[3,1,4]}}""");
        Assert.Equal("""{"p":[6,5,9],"q":[3,1,4]}""", Json.Serialize(stored["WhisperConfirm"]));

        // Another account has friends of its own.
        chat.Join(Channel, "you", "0");
        Assert.Contains("\"UserID\":\"you\"", NextSent());
        // The channel is the same but the user isn't, so a new Join goes out and the old user's
        // data is dropped.
        Assert.False(Data.Root.ContainsKey("Chattings"));
    }

    /// <summary>
    /// Builds a frame whose lines have their own number as text: Lines(10, 2) holds "10":10 and
    /// "11":11.
    /// </summary>
    private static string Lines(int first, int count) => Json.Serialize(new DictionaryObject
    {
        ["Chattings"] =
            Json.ToJsonObject($"{{{string.Join(',', Enumerable.Range(first, count).Select(id => $"\"{id}\":{id}"))}}}"),
    });

    [Fact]
    public void A_friend_request_that_was_answered_stays_away_until_it_is_made_anew()
    {
        Join();
        Say("""{"FriendRequests":{"x":["하나","A",1]}}""");
        // A null marks the request of "x" as answered, on the device as well as for the server.
        chat.Upload(new DictionaryObject { ["FriendRequests"] = new DictionaryObject { ["x"] = null } });
        // The first list still holds "x", which is hidden. The second lacks it, so the server has
        // caught up and the mark is dropped; "x" in the third is therefore a new request and
        // shown.
        foreach ((string sent, string kept) in (ReadOnlySpan<(string, string)>)[("xy", "y"), ("y", "y"), ("xy", "xy")])
        {
            string list = string.Join(',', sent.Select(id => $"\"{id}\":[\"하나\",\"A\",1]"));
            Say($"{{\"FriendRequests\":{{{list}}}}}");
            DictionaryObject stored = Data.Root.Dictionary("Chattings", true);
            Assert.Equal(kept, string.Concat(stored.Dictionary("FriendRequests", true).Keys));
        }

        // It may have been made anew while there was no connection.
        chat.Upload(new DictionaryObject { ["FriendRequests"] = new DictionaryObject { ["x"] = null } });
        NextSent();
        // A new join drops the marks of answered requests, so "x" is shown although no list
        // without it came in between.
        chat.Join("ko.B", "me", "0");
        Say("""{"Channel":"ko.B","FriendRequests":{"x":["하나","A",1]}}""");
        Assert.Equal(["x"], Data.Root.Dictionary("Chattings", true).Dictionary("FriendRequests", true).Keys);
    }

    private void Join()
    {
        chat.Join(Channel, "me", "0");
        // Takes the Join message out, so that a test's own NextSent begins with what follows it.
        NextSent();
        Say("""{"Channel":"ko.A"}""");
    }

    /// <summary>Lets a frame arrive; the one after it shows that it did.</summary>
    private void Say(string frame)
    {
        bool arrived = false;
        Action<DictionaryObject> mark = _ => arrived = true;
        ChatServer.BindRecv("Mark", mark);
        line.Say(frame);
        // Frames are handled in order, so once the mark is heard the frame before it has been
        // dealt with.
        line.Say("""{"Mark":1}""");
        Until(() => arrived);
        ChatServer.UnbindRecv("Mark", mark);
    }

    private string NextSent()
    {
        string? text = null;
        // There is no line until the client first connects, hence the check for null; messages
        // come out in the order they were sent.
        Until(() => line is not null && line.Sent.TryDequeue(out text));
        return text!;
    }
}
