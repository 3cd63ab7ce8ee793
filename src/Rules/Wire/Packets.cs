using System.Security.Cryptography;
using System.Text;

namespace Brix.Server;

/// <summary>
/// The texts that a device posts to the game server. Values are written by the JSON writer; parameters named "json" are
/// ready JSON and stand in the packet as they are.
/// </summary>
public static class Packets
{
    /// <summary>The HTTP header with the <see cref="Signature"/> of the posted text.</summary>
    public const string SignatureHeader = "X-Signature";

    public static string Connect(string server, string platform, string version, string iso, string encryptedDevice) =>
        Object(
            ("Method", Text("Connect")), ("Server", Text(server)), ("Platform", Text(platform)),
            ("Version", Text(version)), ("ISO", Text(iso)), ("ID", Text(encryptedDevice)));

    public static string ServerList(string platform, string encryptedID, string iso) => Object(
        ("Method", Text("ServerList")), ("Platform", Text(platform)),
        ("ID", Text(encryptedID)), ("ISO", Text(iso)), ("Server", Text("Z4.A")));

    /// <param name="encryptedKey">The session key, encrypted for the server.</param>
    /// <param name="data">The login's JSON text, encrypted under the session key.</param>
    public static string Login(int dataVersion, string encryptedKey, string data, string server) => Object(
        ("DataVersion", BlackboardNet.Decimal(dataVersion)), ("EncryptionKey", Text(encryptedKey)),
        ("Method", Text("Login")), ("Data", Text(data)), ("Server", Text(server)));

    /// <summary>The envelope of everything sent after the login.</summary>
    public static string Request(string id, string method, string? encryptedData, string server) => Object(
        ("ID", Text(id)), ("Method", Text(method)), ("Data", Text(encryptedData)), ("Server", Text(server)));

    public static string Report(string server, string id, string json) => Object(
        ("Server", Text(server)), ("ID", Text(id)), ("Method", Text("Log")), ("Data", Text(json)));

    /// <summary>One rule call of a "Methods" batch, which is a JSON list of them.</summary>
    public static string Call(string method, string? json, long epoch, long seed) => Object(
        ("Method", Text(method)), ("Epoch", BlackboardNet.Decimal(epoch)),
        ("Seed", BlackboardNet.Decimal(seed)), ("Data", string.IsNullOrEmpty(json) ? "null" : json));

    /// <summary>
    /// An answer that corrects the device holds a number under this key. The device gives it back as a call of this
    /// name, which shows the server which calls were made before the corrections came, and which after.
    /// </summary>
    public const string Receipt = "Corrected";

    /// <summary>
    /// What the server answers: the data itself before the login, later a text with the encrypted data.
    /// </summary>
    public static string Answer(string json) => Object(("Data", json));

    public static string Error(string message) => Object(("Error", Text(message)));

    /// <summary>
    /// Proves that a packet, with its method, comes from whoever holds the session's request key.
    /// The server refuses every request of a session without it.
    /// </summary>
    public static string Signature(string packet, string requestKey) =>
        Convert.ToBase64String(HMACSHA256.HashData(Encoding.UTF8.GetBytes(requestKey), Encoding.UTF8.GetBytes(packet)));

    internal static string Text(string? text) => Json.Serialize(text ?? "");

    internal static string Object(params ReadOnlySpan<(string Key, string Json)> entries)
    {
        var text = new StringBuilder("{");
        foreach ((string key, string json) in entries)
        {
            if (text.Length > 1) text.Append(',');
            text.Append(Text(key)).Append(':').Append(json);
        }
        return text.Append('}').ToString();
    }
}
