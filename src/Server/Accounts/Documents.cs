namespace Brix.Host;

/// <summary>All that rules change of an account: its two documents and the texts it keeps between calls.</summary>
internal sealed record Documents(DictionaryObject User, DictionaryObject Letterbox, Dictionary<string, string> Scratch)
{
    /// <summary>From their texts in the store; none of a removed account.</summary>
    public static Documents? Read(object? user, object? letterbox, object? scratch) =>
        (user, letterbox, scratch) is (string own, string box, string texts)
            ? new((DictionaryObject)Json.ToJsonObject(own)!, (DictionaryObject)Json.ToJsonObject(box)!,
                ((DictionaryObject)Json.ToJsonObject(texts, TextOrigin.Chat)!)
                    .ToDictionary(pair => pair.Key, pair => (string)pair.Value!))
            : null;

    public Documents Copy() => new(User.CloneInChildren(), Letterbox.CloneInChildren(), new(Scratch));

    /// <summary>Puts the documents where rules and conditions look for them, until the result is disposed of.</summary>
    public Hanging Hang() => new(this);

    public readonly struct Hanging : IDisposable
    {
        private readonly object? user, letterbox;

        public Hanging(Documents documents)
        {
            user = Put("User", documents.User);
            letterbox = Put("Letterbox", documents.Letterbox);
        }

        public void Dispose()
        {
            Put("User", user);
            Put("Letterbox", letterbox);
        }

        private static object? Put(string name, object? document)
        {
            Data.Root.TryGetValue(name, out object? before);
            if (document is null) Data.Root.Remove(name);
            else Data.Root[name] = document;
            return before;
        }
    }
}
