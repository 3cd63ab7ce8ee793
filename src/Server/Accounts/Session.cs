using Brix.Server;

namespace Brix.Host;

/// <summary>
/// What one login agreed on: the keys of requests and replies and when it was; and how far its calls have come. It is
/// stored with the account, so that a server that starts again goes on with it.
/// </summary>
internal sealed class Session
{
    private byte[]? requestBytes, replyBytes;

    /// <summary>The key text under which the device encrypts and signs its requests.</summary>
    public required string RequestKey { get; init; }

    public required string ReplyKey { get; init; }

    /// <summary>The login's time, Unix seconds.</summary>
    public required long Begin { get; init; }

    /// <summary>
    /// When that was by the machine's clocks. It lies before <see cref="Begin"/> once they were set back.
    /// </summary>
    public required Moment Opened { get; init; }

    /// <summary>The time of the last call; none may be earlier.</summary>
    public long LastCall { get; set; }

    public CallHistory Calls { get; init; } = new();

    /// <summary>What the last batch was answered with, in case it comes again.</summary>
    public string LastAnswer { get; set; } = "";

    /// <summary>The number of the last answer with corrections, see <see cref="Packets.Receipt"/>.</summary>
    public long Receipt { get; set; }

    /// <summary>Whether the last answer corrected what the device's calls work on.</summary>
    public bool HasCorrected { get; set; }

    /// <summary>The device's documents as they were before, if known. They are only kept in memory.</summary>
    public Documents? Uncorrected { get; set; }

    public byte[]? RequestBytes => requestBytes ??= RequestKey.ToAesKey();

    public byte[]? ReplyBytes => replyBytes ??= ReplyKey.ToAesKey();

    /// <summary>The time as the device counts it: the login's, and the real time since.</summary>
    public long Now(ServerClock clock) => Begin + clock.Moment.Since(Opened);

    public string ToText() => Json.Serialize(new DictionaryObject
    {
        ["request"] = RequestKey,
        ["reply"] = ReplyKey,
        ["begin"] = Begin,
        ["wall"] = Opened.Wall,
        ["steady"] = Opened.Steady,
        ["last"] = LastCall,
        ["forgotten"] = Calls.Forgotten,
        ["answer"] = LastAnswer,
        ["receipt"] = Receipt,
        ["corrected"] = HasCorrected,
    });

    public static Session Read(string text, IEnumerable<(long Number, byte[] Calls)> batches)
    {
        var stored = (DictionaryObject)Json.ToJsonObject(text, TextOrigin.Chat)!;
        return new()
        {
            RequestKey = stored.String("request", ""),
            ReplyKey = stored.String("reply", ""),
            Begin = stored.Long("begin"),
            Opened = new(stored.Long("wall", stored.Long("begin")), stored.Long("steady", long.MaxValue)),
            LastCall = stored.Long("last"),
            Calls = new(stored.Long("forgotten"), batches),
            LastAnswer = stored.String("answer", ""),
            Receipt = stored.Long("receipt"),
            HasCorrected = stored.Bool("corrected"),
        };
    }
}
