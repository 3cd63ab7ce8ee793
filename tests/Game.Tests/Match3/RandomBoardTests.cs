using Brix;
using Brix.Match3;
using Game.Tests.Match3.Host;

namespace Game.Tests.Match3;

public class RandomBoardTests : BoardTest
{
    [Theory]
    [InlineData(" .XXDDUCS_", false)]
    [InlineData(" .XDCSBQRNMFT~EAb*b*-|o@", true)]
    public void Every_board_comes_to_rest_in_order(string odds, bool all)
    {
        if (all)
        {
            Manager.Reset();
            ToyTiles.MakeAll().Initialize();
        }
        int seeds = int.Parse(System.Environment.GetEnvironmentVariable("BOARDS") ?? "300");
        for (int seed = 0; seed < seeds; seed++)
        {
            var random = new SeededRandom(seed);
            FixedRandom.Seed(seed);
            DictionaryObject level = RandomLevels.Make(random, odds);
            Field board = Manager.Instance!.CreateField(level);
            TakeLog();
            string start = BoardText.Draw();
            try
            {
                Settle();
                Check();
                for (int move = 0; move < 5; move++)
                {
                    Vector2Int a = new(random.Next(0, Field.Width), random.Next(0, Field.Height));
                    Vector2Int b = a + MapDesign.Extention.ToVector2Int((MapDesign.Direction)random.Next(0, 4));
                    Swap(a, b, forceMove: random.Next(0, 3) == 0);
                    if (random.Next(0, 2) == 0) Step(random.Next(0, 20));
                    else Rest();
                }
                Rest();
                Check();
            }
            catch (Exception fault)
            {
                Assert.Fail($"Seed {seed}: {fault.Message}\n{start}\n\n{BoardText.Draw()}\n{Json.Serialize(level)}\n{fault.StackTrace}");
            }
            board.Destroy();
        }
    }

    private static void Check()
    {
        if (RestCheck.Find() is { } fault) throw new InvalidOperationException(fault);
    }
}
