namespace Brix.Server.Tests;

/// <summary>One account whose rules run over the real tables, with a clock and a seed that the test sets.</summary>
internal sealed class Player : RuleContext
{
    public const long Start = 1_797_811_200; // 2026-12-21, 9 in the morning in Korea

    private static readonly Dictionary<string, Rule> rules = [];

    public Player(string document = "User", string letterbox = "Letterbox")
    {
        if (rules.Count == 0) _ = new Methods(rules);
        UserDocument = GameTables.StartDocument(document);
        LetterboxDocument = GameTables.StartDocument(letterbox);
        UserDocument["Generation"] = Start;
        Hang();
    }

    public DictionaryObject UserDocument { get; private set; }

    public DictionaryObject LetterboxDocument { get; private set; }

    /// <summary>All that is kept of the account between calls.</summary>
    public string Text =>
        Json.Serialize(UserDocument) + Json.Serialize(LetterboxDocument) + string.Concat(Scratch.Values);

    public long Now { get; set; } = Start;

    public long NextSeed { get; set; } = 5;

    public override long AccessTime => Epoch - Start;

    protected override IDictionary<string, string> Scratch { get; } = new Dictionary<string, string>();

    public override DictionaryReader Table(string name) => Data.Root.Dictionary(name, false);

    /// <summary>Runs a rule as the device does: request data goes through its text form.</summary>
    public object? Call(string method, object? data = null) => Call(rules[method], data);

    public object? Call(Rule rule, object? data = null)
    {
        Hang();
        return Run(rule, UserDocument, LetterboxDocument, Now, NextSeed, Json.ToJsonObject(Json.Serialize(data)));
    }

    /// <summary>Stores the documents as text and reads them back.</summary>
    public void Reload()
    {
        UserDocument = (DictionaryObject)Json.ToJsonObject(Json.Serialize(UserDocument))!;
        LetterboxDocument = (DictionaryObject)Json.ToJsonObject(Json.Serialize(LetterboxDocument))!;
    }

    /// <summary>The message with which a rule refuses; fails when it doesn't, or when it leaves a trace.</summary>
    public string Refusal(string method, object? data = null)
    {
        string before = Text;
        string message = Assert.Throws<Hack>(() => Call(method, data)).Message;
        Assert.Equal(before, Text);
        return message;
    }

    /// <summary>A value of the documents as JSON text, "null" when there is none.</summary>
    public string this[string path] => Json.Serialize(Brix.Table.DataFind(Data.Root, 0, path.Split('/')));

    private void Hang()
    {
        Data.Root["User"] = UserDocument;
        Data.Root["Letterbox"] = LetterboxDocument;
    }
}
