/*
 * Gives goods to a player with known holdings and reads the result back as JSON text by its path.
 * Give runs inside Player.Call as a rule would, so a refusal also shows whether the document is
 * restored. Goods come either as a flat list of names and amounts or as an object, and the minus
 * flag turns giving into taking.
 */
namespace Brix.Server.Tests;

public class GoodsTests
{
    /// <summary>
    /// Masks are merged bit by bit (1 and 4 make 5), while numbers are added. Artifact 5 fills the
    /// list up to its index with [0,-1]. A companion already owned stays as it was. Gold given as
    /// text is ignored, and so is a count nested under 기록 in an object.
    /// </summary>
    [Theory]
    [InlineData("""["골드", 100]""", "User/골드", "1100")]
    [InlineData("""["골드", -1000]""", "User/골드", "0")]
    [InlineData("""["03000005", 2]""", "User/인벤토리/유물", "[[0,-1],[0,-1],[0,-1],[0,-1],[0,-1],[2,0]]")]
    [InlineData("""["동료_A", 1]""", "User/동료정보/A", "[7,1]")]
    [InlineData("""["동료_B", 1]""", "User/동료정보/B", "[0]")]
    [InlineData("""["기록/횟수", 3]""", "User/기록/횟수", "3")]
    [InlineData("""["마스크", "$0x:00000004"]""", "User/기록/마스크", "\"$0x:00000005\"")]
    [InlineData("""["골드", "100", "보석", 1.5, "재료", [1]]""", "User/골드", "1000")]
    [InlineData("""{"골드": 5, "기록": {"마스크": "$0x:00000002", "횟수": 9}}""", "User/기록", "{\"마스크\":\"$0x:00000003\"}")]
    public void A_good_changes_what_its_name_means(string goods, string path, string expected)
    {
        Player player = Rich();
        player.Call(socket => Give(socket, Json.ToJsonObject(goods), false));
        Assert.Equal(expected, player[path]);
    }

    [Fact]
    public void Minus_takes_and_clears()
    {
        Player player = Rich();
        player.Call(socket => Give(socket, Json.ToJsonObject("""["골드", 400, "마스크", "$0x:00000001"]"""), true));
        Assert.Equal("600", player["User/골드"]);
        Assert.Equal("\"$0x:00000000\"", player["User/기록/마스크"]);
    }

    /// <summary>
    /// The jewels come first and can be given, so the unchanged document proves that a later
    /// refusal also undoes what was already done.
    /// </summary>
    [Theory]
    [InlineData("""["보석", 5, "골드", -1001]""", "골드 부족!!")]
    [InlineData("""["보석", 5, "00000003", -1]""", "3 수량부족!!")]
    public void Too_little_refuses_the_rule_and_leaves_nothing_behind(string goods, string message)
    {
        Player player = Rich();
        string before = player["User"];
        Hack refusal = Assert.Throws<Hack>(() => player.Call(socket => Give(socket, Json.ToJsonObject(goods), false)));
        Assert.Equal(message, refusal.Message);
        Assert.Equal(before, player["User"]);
    }

    private static Player Rich()
    {
        var player = new Player();
        player.UserDocument["골드"] = 1000L;
        // Must be a uint: that type marks a mask, which is written as "$0x:" text and merged by
        // bits.
        player.UserDocument["기록"] = new DictionaryObject { ["마스크"] = 1u };
        player.UserDocument["동료정보"] = new DictionaryObject { ["A"] = new ListObject { 7L, 1L } };
        return player;
    }

    private static object? Give(ISocket socket, object? goods, bool minus)
    {
        if (goods is ListObject list) socket.User.AddGoods((ListReader)list, minus);
        else socket.User.AddGoods((DictionaryReader)(DictionaryObject)goods!, minus);
        return null;
    }
}
