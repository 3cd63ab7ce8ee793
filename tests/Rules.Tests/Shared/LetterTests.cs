/*
 * Covers how letters enter the letterbox and how opening one hands out its goods. Fill and Expire
 * write entries straight into the document, past the rules, to reach the limit of 1000 letters;
 * Add then goes through AddLetter inside a rule.
 */
namespace Brix.Server.Tests;

public class LetterTests
{
    [Fact]
    public void A_full_mailbox_loses_the_letter_that_expires_first()
    {
        var player = new Player();
        // 997 letters without a deadline and three with one make exactly 1000. The new letter
        // pushes out the earliest deadline, and of two equal ones only the first, so the count
        // stays the same.
        Fill(player, 997);
        Expire(player, "late", 900);
        Expire(player, "soon", 100);
        Expire(player, "soon too", 100);
        player.Call(socket => Add(socket, "new", 60));
        Assert.Equal(1000, player.LetterboxDocument.Count);
        Assert.Equal("null", player["Letterbox/soon"]);
        Assert.Equal($$"""{"타이틀":"t","설명":"d","기한":{{player.Now + 60}},"보상":["골드",5]}""", player["Letterbox/new"]);

        // An id that is already there is left alone: the second call, without a lifetime, doesn't
        // remove the deadline.
        player.Call(socket => Add(socket, "new", 0));
        Assert.Equal(player.Now + 60, player.LetterboxDocument.Dictionary("new", false)!.Long("기한", 0));
    }

    [Fact]
    public void A_mailbox_full_of_letters_that_stay_takes_no_more()
    {
        var player = new Player();
        // Letters without a deadline are never pushed out, so here the new one is refused.
        Fill(player, 1000);
        Assert.Equal("우편물이 가득 찼습니다!! 더 이상 우편을 추가할 수 없습니다.",
            Assert.Throws<Hack>(() => player.Call(socket => Add(socket, "new", 0))).Message);
    }

    /// <summary>
    /// 방치_골드 counts time rather than gold: 2 gives 900, which matches two hours at 15 gold per 120
    /// seconds. A name that comes twice is added up, 7 + 1 = 8.
    /// </summary>
    [Theory]
    [InlineData("""["방치_골드", 2]""", "골드", "900")]
    [InlineData("""["골드", 7, "보석", 3, "골드", 1]""", "골드", "8")]
    [InlineData("""["Helmet", "$0x:00000004"]""", "Helmet", "\"$0x:00000005\"")]
    [InlineData("""["마스크", "$0x:00000004"]""", "기록/마스크", "\"$0x:00000004\"")]
    public void A_letter_gives_what_its_goods_are_named_after(string goods, string path, string expected)
    {
        var player = new Player();
        player.UserDocument["Helmet"] = 1u;
        player.LetterboxDocument["gift"] = new DictionaryObject { ["보상"] = Json.ToJsonObject(goods) };
        player.Call("LetterboxOpen", new ListObject { "gift" });
        Assert.Equal((expected, "null"), (player["User/" + path], player["Letterbox/gift"]));
    }

    private static object? Add(ISocket socket, string id, long lifetime)
    {
        socket.AddLetter(id, "t", "d", lifetime, ["골드", 5L]);
        return null;
    }

    private static void Fill(Player player, int count)
    {
        // A new player may already have letters, so the box is emptied first to make the count
        // exact.
        player.LetterboxDocument.Clear();
        for (int i = 0; i < count; i++) player.LetterboxDocument["letter" + i] = new DictionaryObject();
    }

    private static void Expire(Player player, string id, long time) =>
        player.LetterboxDocument[id] = new DictionaryObject { ["기한"] = time };
}
