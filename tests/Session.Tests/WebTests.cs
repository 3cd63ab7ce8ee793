/*
 * Tests the layer below the queue: the keys that packets are encrypted with, the address, and the
 * error that each kind of failure gives. Login, Transport and Frame come from SessionTest, and the
 * results of posts gather in one list in the order of their answers.
 */
using Brix;

namespace Game.Tests.Session;

public class WebTests : SessionTest
{
    private readonly List<Web.Result> results = [];

    [Fact]
    public void Requests_are_encrypted_under_the_servers_key_and_replies_under_the_sessions()
    {
        string session = Web.EncryptionKey;
        Assert.Matches("^[^/+]{22}$", session);
        Login();
        // Login replaces only the key for sending; the session's own key goes on opening the
        // replies, and Logout puts it back for sending too.
        Assert.NotEqual(session, Web.EncryptionKey);
        Assert.Equal(session, Web.DecryptionKey);
        var packet = (DictionaryObject)Json.ToJsonObject(Web.PostPacket("Methods", "[1]"))!;
        Assert.Equal(["ID", "Method", "Data", "Server"], packet.Keys);
        Assert.Equal("[1]", packet.String("Data", "").AESDecrypt(Web.EncryptionKey.ToAesKey()));
        Web.Logout();
        Assert.Equal(session, Web.EncryptionKey);
    }

    [Fact]
    public void What_the_server_has_not_encrypted_is_no_answer_even_if_the_key_opens_it()
    {
        Login();
        byte[] key = Web.DecryptionKey.ToAesKey()!;
        using var aes = System.Security.Cryptography.Aes.Create();
        aes.Key = key;
        // Bytes of 0xFF are never valid UTF-8. Fifteen of them and one byte of padding fill a
        // block, so decrypting works and only the text is wrong.
        byte[] noText = [.. Enumerable.Repeat((byte)0xFF, 15)];
        string foreign = Convert.ToBase64String(aes.EncryptCbc(noText, CipherSettings.Current.InitialVector));
        Assert.Throws<InvalidDataException>(() => Web.Decryption(foreign));
        // A replacement character that was really sent must pass, so looking for it in the decoded
        // text would not do as a check.
        Assert.Equal("\uFFFD", Web.Decryption("\"\uFFFD\"".AESEncrypt(key)));
    }

    [Fact]
    public void Each_new_version_lengthens_the_address_and_an_empty_server_changes_nothing()
    {
        Login();
        string url = Web.RuntimeUrl;
        // Setting 3 a second time adds nothing, so the address grows by /3/4 and not by /3/3/4.
        foreach (int version in (int[])[3, 3, 4]) Web.Version = version;
        Assert.Equal(url + "/3/4", Web.RuntimeUrl);
        Web.Server = "";
        Assert.Equal(("Q5.A", "Q5.A"), (Web.Server, Web.LastServerKey));
    }

    [Fact]
    public void Every_failure_is_told_by_its_error()
    {
        Transport.IsOnline = false;
        Web.Post("{}", results.Add);
        Frame(2);
        Transport.IsOnline = true;
        // One fate for each of the three posts below; the offline post before them has already
        // failed without using any.
        Transport.Expect(SteppedTransport.Lost, SteppedTransport.Refuses("서버 점검"),
            SteppedTransport.Says("""{"Error":1,"Data":{"a":2}}"""));
        for (int i = 0; i < 3; i++) Web.Post("{}", results.Add);
        Frame(3);
        Assert.Equal(
            [
                "NetworkError: NotReachable",
                "NetworkError: Request timeout, Timeout:15, Size: 2\n Json:{}", "서버 점검", null,
            ], results.Select(result => result.error));
        // The reply with Error 1 counts as success: its error is null and its Data is handed on.
        Assert.Equal("""{"a":2}""", Json.Serialize(results[3].data));
    }
}
