using Tmds.DBus.Protocol;

namespace Engine;

/// <summary>The secret service of Linux desktops, which opens when the player signs in there.</summary>
internal sealed class SecretService : IKeyStore
{
    private const string Service = "org.freedesktop.secrets",
        Root = "/org/freedesktop/secrets", Kind = "org.freedesktop.Secret.";

    /// <summary>
    /// Where a service points when the player would first have to answer a question, or nothing is there.
    /// </summary>
    private const string Nowhere = "/";

    /// <summary>What the key is found by; each folder has its own.</summary>
    private static Dictionary<string, string> Marks =>
        new() { ["application"] = "LanternParade", ["folder"] = PlayerFolder.Root };

    public byte[]? Read(out bool withheld)
    {
        byte[]? key = null;
        bool exists = false;
        Wait(async bus =>
        {
            (ObjectPath[] found, ObjectPath[] locked) =
                await bus.CallMethodAsync(Search(bus), static (message, _) => ReadItems(message), null)
                    .ConfigureAwait(false);
            exists = found.Length + locked.Length > 0;
            if (found.Length == 0) return;
            ObjectPath session = await OpenSession(bus).ConfigureAwait(false);
            key = await bus.CallMethodAsync(
                GetSecret(bus, found[0], session), static (message, _) => ReadSecret(message), null)
                .ConfigureAwait(false);
        });
        withheld = exists && key is null;
        return key;
    }

    public bool Write(byte[] key)
    {
        bool kept = false;
        Wait(async bus =>
        {
            ObjectPath session = await OpenSession(bus).ConfigureAwait(false);
            string item = await bus.CallMethodAsync(CreateItem(bus, session, key),
                static (message, _) => message.GetBodyReader().ReadObjectPathAsString(), null).ConfigureAwait(false);
            kept = item != Nowhere;
        });
        return kept;
    }

    // On another thread, for the answers must not wait for this one.
    private static void Wait(Func<DBusConnection, Task> calls) =>
        Task.Run(() => SessionBus.Try(calls)).GetAwaiter().GetResult();

    private static Task<ObjectPath> OpenSession(DBusConnection bus)
    {
        using MessageWriter writer = bus.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, Root, Kind + "Service", "OpenSession", "sv");
        writer.WriteString("plain");
        writer.WriteVariantString("");
        return bus.CallMethodAsync(writer.CreateMessage(), static (message, _) =>
        {
            Reader reader = message.GetBodyReader();
            reader.ReadVariantValue();
            return reader.ReadObjectPath();
        }, null);
    }

    private static MessageBuffer Search(DBusConnection bus)
    {
        using MessageWriter writer = bus.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, Root, Kind + "Service", "SearchItems", "a{ss}");
        ArrayStart marks = writer.WriteDictionaryStart();
        foreach ((string name, string value) in Marks)
        {
            writer.WriteDictionaryEntryStart();
            writer.WriteString(name);
            writer.WriteString(value);
        }
        writer.WriteDictionaryEnd(marks);
        return writer.CreateMessage();
    }

    private static MessageBuffer GetSecret(DBusConnection bus, ObjectPath item, ObjectPath session)
    {
        using MessageWriter writer = bus.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, item.ToString(), Kind + "Item", "GetSecret", "o");
        writer.WriteObjectPath(session);
        return writer.CreateMessage();
    }

    private static MessageBuffer CreateItem(DBusConnection bus, ObjectPath session, byte[] key)
    {
        using MessageWriter writer = bus.GetMessageWriter();
        writer.WriteMethodCallHeader(
            Service, Root + "/aliases/default", Kind + "Collection", "CreateItem", "a{sv}(oayays)b");
        writer.WriteDictionary(new Dictionary<string, VariantValue>
        {
            [Kind + "Item.Label"] = DeviceServices.ProgramName,
            [Kind + "Item.Attributes"] = new Dict<string, string>(Marks),
        });
        writer.WriteStructureStart();
        writer.WriteObjectPath(session);
        writer.WriteArray(Array.Empty<byte>());
        writer.WriteArray(key);
        writer.WriteString("application/octet-stream");
        writer.WriteBool(true);
        return writer.CreateMessage();
    }

    private static (ObjectPath[] Open, ObjectPath[] Locked) ReadItems(Message message)
    {
        Reader reader = message.GetBodyReader();
        return (reader.ReadArrayOfObjectPath(), reader.ReadArrayOfObjectPath());
    }

    private static byte[] ReadSecret(Message message)
    {
        Reader reader = message.GetBodyReader();
        reader.AlignStruct();
        reader.ReadObjectPath();
        reader.ReadArrayOfByte();
        return reader.ReadArrayOfByte();
    }
}
