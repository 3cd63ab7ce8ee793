/*
 * Plays the match-three board through its rules and checks moves, rewards, reserve tiles and
 * refusals. Playing gives an account a set number of moves and starts a game; Actions and Pair
 * then build the flat request list that Match3Action reads. The board is a list of 49 cells in
 * rows of seven, counted from the bottom left, so cell 17 is X3,Y2 and cell 24 lies right above
 * it. Tests also write into the stored board directly, to fix which tile a cell holds.
 */
namespace Brix.Server.Tests;

public class Match3Tests
{
    /// <summary>
    /// The codes head each action in a request; 4 is already refused as unknown.
    /// </summary>
    private const int Move = 0, Destroy = 1, Drop = 2, Booster = 3;

    [Fact]
    public void A_swap_costs_a_move_and_a_straight_fall_is_free()
    {
        Player player = Playing(moves: 1);
        // Cell 10 is emptied, so the tile of 17 falls into it for free. The swap of 10 with 11
        // then takes the only move.
        player.Call("Match3Action", Actions((Destroy, 10L), (Move, Pair(17, 10)), (Move, Pair(10, 11))));
        Assert.Equal(("0", "12"), (player["User/매치3/이동횟수"], player["User/경험치"]));
        // Both tiles are read beforehand because the message shows the board in the middle of the
        // actions: the tile of 24 has already fallen to 17 when the swap fails. The refusal undoes
        // that fall as well.
        long above = Cell(player, 24), beside = Cell(player, 18);
        Assert.Equal($"이동횟수가 부족합니다!!! X3,Y2:{above}->X4,Y2:{beside}",
            player.Refusal("Match3Action", Actions((Destroy, 17L), (Move, Pair(24, 17)), (Move, Pair(17, 18)))));
    }

    /// <summary>
    /// With seven cells to a row, 16 and 18 reach 10 diagonally, 11 reaches it sideways, and 10 to
    /// 17 goes upwards. Each costs a move although the target was emptied first.
    /// </summary>
    [Theory]
    [InlineData(16, 10)]
    [InlineData(18, 10)]
    [InlineData(11, 10)]
    [InlineData(10, 17)]
    public void Any_way_but_straight_down_costs_a_move(long from, long to)
    {
        Player player = Playing(moves: 5);
        player.Call("Match3Action", Actions((Destroy, to), (Move, Pair(from, to))));
        Assert.Equal(("4", "1"), (player["User/매치3/이동횟수"], player["User/매치3/옮긴횟수"]));
    }

    [Fact]
    public void Destroyed_tiles_pay_and_the_next_of_the_reserve_must_drop()
    {
        Player player = Playing(moves: 5);
        var reserve = (ListObject)player.Call("Match3Start")!;
        Assert.Equal((200, "0"), (reserve.Count, player["User/매치3/UsedDropTile"]));
        // The reserve is a queue whose first tile must be dropped next. Adding one modulo 6 gives
        // a tile within 0 to 5 that surely differs from it.
        long next = reserve.Long(0, 0), later = reserve.Long(1, 0);
        Assert.Equal("드랍타일 에러!!",
            player.Refusal("Match3Action", Actions((Destroy, 42L), (Drop, Pair(42, (next + 1) % 6)))));

        // The second time the cell is empty and pays nothing.
        player.UserDocument.Dictionary("매치3", false)!.List("Field", false)![42] = 0L;
        var renewed = (ListObject)player.Call("Match3Action",
            Actions((Destroy, 42L), (Destroy, 42L), (Drop, Pair(42, next)), (Booster, Pair(0, 10))))!;
        // Gold of 15 is the pay for one tile, though cell 42 was destroyed twice. The booster sets
        // cell 0 to tile 10 without using the reserve.
        Assert.Equal(("15", next, 10L), (player["User/골드"], Cell(player, 42), Cell(player, 0)));
        // One tile was used, so the former second one leads and the reserve is filled up to 200
        // again.
        Assert.Equal((200, later), (renewed.Count, renewed.Long(0, 0)));
    }

    [Fact]
    public void Only_cells_with_a_new_key_are_refilled()
    {
        Player player = Playing(moves: 5);
        var reserve = (ListObject)player.Call("Match3Start")!;
        long kept = Cell(player, 1);
        // Cells 0 and 2 take the first two reserve tiles in order, the null keeps cell 1, and the
        // third reserve tile becomes the next.
        var renewed = (ListObject)player.Call("Match3Reset", new ListObject { "빨강", null, "빨강" })!;
        Assert.Equal((reserve.Long(0, 0), kept, reserve.Long(1, 0), reserve.Long(2, 0)),
            (Cell(player, 0), Cell(player, 1), Cell(player, 2), renewed.Long(0, 0)));

        long first = Cell(player, 0), second = Cell(player, 1);
        // The pairs 0,1 and 1,0 give one exchange. Carried out as two swaps in a row they would
        // cancel each other.
        player.Call("Match3Shuffle", new ListObject { 0L, 1L, 1L, 0L });
        Assert.Equal((second, first), (Cell(player, 0), Cell(player, 1)));
        player.Call("Match3End");
        // Ending the game takes away what a shuffle needs, so it is refused until a new start.
        Assert.Equal("드랍타일 에러!!", player.Refusal("Match3Shuffle", new ListObject { 0L, 1L }));
    }

    /// <summary>
    /// Cells run from 0 to 48, so 49 is the first one outside. A list where a single cell is
    /// expected reads as -1, and a code without its data is refused as well.
    /// </summary>
    [Theory]
    [InlineData("[0, [0, 49]]", "매치3 위치 에러!! 49")]
    [InlineData("[1, -1]", "매치3 위치 에러!! -1")]
    [InlineData("[1, [3]]", "매치3 위치 에러!! -1")]
    [InlineData("[3, [3, 12]]", "매치3 타일 에러!! 12")]
    [InlineData("[3, [2000000000, 1]]", "매치3 위치 에러!! 2000000000")]
    [InlineData("[4, 1]", "매치3 액션 에러!! 4")]
    [InlineData("[1]", "매치3 액션 에러!!")]
    public void Changes_outside_the_board_are_refused(string actions, string message) =>
        Assert.Equal(message, Playing(moves: 5).Refusal("Match3Action", Json.ToJsonObject(actions)));

    [Fact]
    public void A_saved_board_is_brought_to_the_size_and_tiles_of_the_table()
    {
        Player player = Playing(moves: 5);
        // Of the four saved entries just tile 3 is valid. Tile 12 and the text become -1, and the
        // missing cells are filled with -1 up to 49.
        player.UserDocument.Dictionary("매치3", false)!["Field"] = new ListObject { 3L, 12L, -1L, "x" };
        player.Call("Match3Start");
        Assert.Equal($"[3{string.Concat(Enumerable.Repeat(",-1", 48))}]", player["User/매치3/Field"]);
    }

    [Fact]
    public void Boosters_and_adverts_are_taken_from_their_stock()
    {
        Player player = Playing(moves: 5);
        player.Call("Match3Item", "무지개");
        Assert.Equal("무지개 부족!!", player.Refusal("Match3Item", "무지개"));
        Assert.Equal("이동횟수 부족!!", player.Refusal("Match3Item", "이동횟수"));
        // An advert counts through this record of its name and start time, which is written anew
        // for the second claim. The first adds 40 moves, from 5 to 45; with the app version set
        // below, the second adds one.
        player.UserDocument["광고"] = new DictionaryObject { ["ID"] = "광고_이동횟수", ["시작"] = player.Now };
        player.Call("Match3Ads", "광고_이동횟수");
        Assert.Equal(("45", "2"), (player["User/매치3/이동횟수"], player["User/매치3/광고_이동횟수"]));
        player.UserDocument["AppVersion"] = "1.00.45";
        player.UserDocument["광고"] = new DictionaryObject { ["ID"] = "광고_이동횟수", ["시작"] = player.Now };
        player.Call("Match3Ads", "광고_이동횟수");
        Assert.Equal("46", player["User/매치3/이동횟수"]);
        Assert.Equal("드릴 없는 광고입니다.", player.Refusal("Match3Ads", "드릴"));
    }

    [Fact]
    public void Four_tiles_share_a_reward_whether_it_divides_or_not()
    {
        Player player = Playing(moves: 5);
        ListObject board = player.UserDocument.Dictionary("매치3", false)!.List("Field", false)!;
        List<string> paid = [];
        for (int tile = 0; tile < 5; tile++)
        {
            // A blue gem brings a jewel, a yellow one 30 points of experience.
            board[42] = 3L;
            board[43] = 1L;
            player.Call("Match3Action", Actions((Destroy, 42L), (Destroy, 43L)));
            paid.Add($"{player["User/보석"]} {player["User/경험치"]}");
        }
        // After n tiles the total is the reward times n divided by 4, rounded down: experience is
        // 7, 15, 22, 30, 37, and the jewel comes with the fourth. Rounding each tile by itself
        // would give 28 and no jewel after four.
        Assert.Equal(["0 7", "0 15", "0 22", "1 30", "1 37"], paid);
    }

    [Fact]
    public void Moves_come_at_every_full_hour_up_to_those_of_a_day()
    {
        Player player = Playing(moves: 5);
        DictionaryObject board = player.UserDocument.Dictionary("매치3", false)!;
        // The first call fills up to 120 with no time passed. From 0, one hour brings 5 and five
        // more bring 30; twenty more would make 130 but stop at 120.
        List<string> moves = [Refilled(0), Refilled(3600), Refilled(5 * 3600), Refilled(20 * 3600)];
        Assert.Equal(["120", "5", "30", "120"], moves);
        // A count above the daily limit is kept, neither raised nor cut. The next call is refused
        // because no full hour has passed since.
        board["이동횟수"] = 150L;
        Assert.Equal("150", Refilled(3600));
        Assert.Equal("이동횟수 충전 시간이 아닙니다!!", player.Refusal("Match3Refill"));

        string Refilled(long seconds)
        {
            player.Now += seconds;
            player.Call("Match3Refill");
            string now = player["User/매치3/이동횟수"];
            // A full count is emptied, so that the next step shows just what the hours bring.
            if (now == "120") board["이동횟수"] = 0L;
            return now;
        }
    }

    private static Player Playing(long moves)
    {
        var player = new Player();
        // The moves are set before the start, which leaves them as they are.
        player.UserDocument.Dictionary("매치3", false)!["이동횟수"] = moves;
        player.UserDocument["미션"] = new DictionaryObject();
        player.Call("Match3Start");
        return player;
    }

    /// <summary>
    /// The default -9 differs from -1, the mark of an empty cell, so an entry that is no number
    /// stands out.
    /// </summary>
    private static long Cell(Player player, int cell) =>
        player.UserDocument.Dictionary("매치3", false)!.List("Field", false)!.Long(cell, -9);

    /// <summary>
    /// For a move the pair is source and target; for a drop or a booster it is cell and tile.
    /// </summary>
    private static ListObject Pair(long a, long b) => [a, b];

    /// <summary>
    /// Codes and data alternate in one list, so destroying cell 10 and moving 17 to 10 becomes [1,
    /// 10, 0, [17, 10]].
    /// </summary>
    private static ListObject Actions(params (int Code, object Data)[] actions)
    {
        var list = new ListObject();
        foreach ((int code, object data) in actions)
        {
            list.Add((long)code);
            list.Add(data);
        }
        return list;
    }
}
