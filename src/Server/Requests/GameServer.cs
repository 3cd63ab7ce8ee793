using Brix.Server;

namespace Brix.Host;

/// <summary>An answer's text, which may be sent when everything behind it is on the disk.</summary>
internal readonly record struct Answer(string Text, Task Saved);

/// <summary>
/// Reads a packet, does what it asks and writes the answer. One packet at a time, on the game thread.
/// </summary>
internal sealed class GameServer
{
    private const int ReportsKept = 100, ReportsAtOnce = 20;
    private const double ReportsPerSecond = 0.02;

    private readonly World world;
    private readonly Logins logins;
    private readonly Players players;
    private readonly Allowance reports = new(ReportsAtOnce, ReportsPerSecond);

    public GameServer(World world, ServerKeys keys, Func<string> address)
    {
        this.world = world;
        logins = new(world, keys, address);
        players = new(world);
    }

    /// <param name="signature">The value of <see cref="Packets.SignatureHeader"/>, if there was one.</param>
    public Answer Answer(string packet, string? signature)
    {
        var writes = new List<Write>();
        string text;
        try
        {
            text = Answer(packet, signature, writes);
        }
        catch (Exception e) when (e is Refusal or DataFormatException)
        {
            return new(Packets.Error(e.Message), Task.CompletedTask);
        }
        return new(text, writes.Count > 0 ? world.Database.Save(writes) : Task.CompletedTask);
    }

    private string Answer(string packet, string? signature, List<Write> writes)
    {
        // Nothing in the envelope itself is a value of another kind.
        DictionaryObject request = Json.ToJsonObject(packet, TextOrigin.Chat) as DictionaryObject
            ?? throw new Refusal("요청을 읽을 수 없습니다.");
        string method = request.String("Method", "");
        switch (method)
        {
            // Before the login there is no key that the device could read an encrypted answer with.
            case "Connect": return Packets.Answer(Json.Serialize(logins.Connect(request)));
            case "ServerList": return Packets.Answer(Json.Serialize(logins.ServerList(request)));
            case "Log": return KeepReport(request, writes);
            case "Login":
                (DictionaryObject data, string replyKey) = logins.Login(request, writes);
                return Encrypted(Json.Serialize(data), replyKey.ToAesKey());
            default: return AnswerPlayer(request, method, packet, signature, writes);
        }
    }

    private string AnswerPlayer(
        DictionaryObject request, string method, string packet, string? signature, List<Write> writes)
    {
        Account account = world.Accounts.Find(request.String("ID", "")) ?? throw new Refusal(Refusal.OtherDevice);
        Session session = account.Session ?? throw new Refusal(Refusal.OtherDevice);
        // Any other key is that of an earlier session.
        if (!Secrets.Same(signature ?? "", Packets.Signature(packet, session.RequestKey)))
            throw new Refusal(Refusal.OtherDevice);
        object? data = Packing.Open(request.String("Data", ""), session.RequestBytes);
        // The answer to its removal may have been lost.
        if (account.IsRemoved)
            return method == "Remove" ? Encrypted("{}", session.ReplyBytes) : throw new Refusal(Refusal.OtherDevice);
        try
        {
            string answer = method == "Methods"
                ? Batch.Answer(world, account, Call.ReadBatch(data), writes)
                : Json.Serialize(players.Answer(account, method, data, writes));
            return Encrypted(answer, session.ReplyBytes);
        }
        catch (Exception e) when (e is not Refusal)
        {
            // What is half done in memory must not be saved later on.
            world.Accounts.Forget(account.ID);
            world.Log($"{method} failed: {e}");
            throw new Refusal("서버에서 요청을 처리하지 못했습니다.");
        }
    }

    private static string Encrypted(string json, byte[]? key) => Packets.Answer(Json.Serialize(json.AESEncrypt(key)));

    private string KeepReport(DictionaryObject request, List<Write> writes)
    {
        if (!reports.Take(world.Clock.Running)) throw new Refusal("오류 보고가 너무 많습니다.");
        writes.Add(new(
            "INSERT INTO reports (time, text) VALUES (?1, ?2)", world.Clock.Now, request.String("Data", "")));
        writes.Add(new("DELETE FROM reports WHERE id <= (SELECT MAX(id) FROM reports) - ?1", ReportsKept));
        return "{}";
    }
}
