/*
 * Plays 300 seeds under both odds settings on one tile set that is built before the loop, not
 * again for each seed.
 */
using Brix.Match3;
using Boards;

namespace Match3.Tests;

public class RandomBoardTests : BoardTest
{
    [Theory]
    [InlineData(RandomLevelRun.Simple)]
    [InlineData(RandomLevelRun.All)]
    public void Every_board_comes_to_rest_in_order(string odds)
    {
        Manager.Reset();
        AllTiles.Make().Initialize();
        for (int seed = 0; seed < 300; seed++) RandomLevelRun.Play(seed, odds);
        TakeLog(); // links that were left out
    }
}
