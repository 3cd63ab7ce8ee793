using Brix.Server;
using Engine;

namespace Brix;

public sealed partial class Web
{
    /// <summary>An account and the key under which its requests are encrypted.</summary>
    internal readonly record struct Sender(string ID, string Key);

    internal Sender Player => new(Account.User, EncryptionKey);

    /// <summary>The envelope of a request of the running session.</summary>
    public string PostPacket(string method, string? json) => PostPacket(Player, method, json);

    private string PostPacket(Sender sender, string method, string? json) =>
        Packets.Request(sender.ID, method, json.AESEncrypt(sender.Key.ToAesKey()), server);

    /// <param name="dataVersion">The version of the content on this device.</param>
    /// <param name="platformID">The player's id at a social sign-in, or the empty text.</param>
    public string LoginPacket(int dataVersion, string platformID, string platformName)
    {
        TimeSpan ahead = Timer.Time.LocalTimeZone.GetUtcOffset(Timer.Time.GetUtcNow());
        var login = new DictionaryObject
        {
            ["User"] = Account.IsRefused ? "" : Account.User,
            ["Pass"] = Account.IsRefused ? "" : Account.Pass,
            ["Device"] = Account.DeviceUniqueIdentifier,
            ["AppVersion"] = DeviceInfo.ProgramVersion,
            ["AppStore"] = Initialization.instance?.AppStore.Name ?? "",
            ["Platform"] = platformID,
            ["PlatformName"] = platformName,
            ["LocalHours"] = ahead.Hours,
        };
        if (ahead.Minutes != 0) login[BlackboardNet.LocalMinutes] = ahead.Minutes;
        return Packets.Login(dataVersion, EncryptionKey.RSAEncrypt(PublicKey), Encryption(login), server);
    }

    public string Encryption(object? data) => Json.Serialize(data).AESEncrypt(encryptionKey);

    /// <summary>The value in an encrypted text; without a key the text itself.</summary>
    public object? Decryption(string text)
    {
        if (decryptionKey is null) return text;
        string plain = text.AESDecrypt(decryptionKey);
        // One foreign text in 256 opens with any key, but into bytes that are no text.
        if (plain.Contains('\uFFFD') && plain.AESEncrypt(decryptionKey) != text)
            throw new InvalidDataException("The answer is not the game server's");
        return Json.ToJsonObject(plain);
    }
}
