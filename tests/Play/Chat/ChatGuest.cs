using Brix;
using Brix.Host;
using Brix.Server;

namespace Play;

/// <summary>Another player with an account of his own on the server, in the channel of the one who plays.</summary>
internal sealed class ChatGuest
{
    private readonly TestServer server;
    private readonly string channel = ChatServer.Instance!.Channel;
    private ChatMember member = null!;

    /// <param name="nickname">Taken as it is, whatever the server thinks of such names.</param>
    public ChatGuest(TestServer server, string nickname, string face = "A")
    {
        this.server = server;
        Device device = server.NewDevice();
        device.Login();
        device.Call("SelectCharacter", "A");
        device.Call("Costume", new ListObject { "", "", "", "A", face, "A" });
        device.Send();
        ID = device.ID;
        Document["Nickname"] = nickname;
        Join();
    }

    public string ID { get; }

    public DictionaryObject Document => server.World.Accounts.Find(ID)!.Documents.User;

    /// <summary>The last that he was told under each key.</summary>
    public DictionaryObject Heard { get; } = [];

    /// <summary>Puts him on a place in the ranking, counted from 0.</summary>
    public void TakePlace(int place)
    {
        Board board = server.World.Rankings[Rankings.Stages];
        board.Remove(ID);
        server.World.Rankings.Enter(
            Rankings.Stages, server.World.Accounts.Find(ID)!, board.Sorted[place].Score + 1, []);
    }

    public void Join()
    {
        member = new(text =>
        {
            foreach ((string key, object? value) in (DictionaryObject)Json.ToJsonObject(text, TextOrigin.Chat)!)
                Heard[key] = value;
        });
        server.Chat.Receive(member, ChatFrames.Join(channel, ID, Json.Serialize(server.Keys.ChatTicket(ID))));
    }

    public void Say(string text) => server.Chat.Receive(member, ChatFrames.Chat(channel, Json.Serialize(Record(text))));

    public void Whisper(string text) => Send("Whisper", new DictionaryObject { ["Message"] = Record(text) });

    /// <summary>Sends something that is meant for the one who plays.</summary>
    public void Send(string function, object? data = null) =>
        server.Chat.Receive(member, ChatFrames.To(function, ID, channel, Brix.Account.User, Json.Serialize(data)));

    private static ListObject Record(string text) => [0, "", "", text];
}
