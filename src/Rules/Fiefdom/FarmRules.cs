/*
 * Runs the farm's job in two requests that share 강화완료, the end time, where 0 means idle.
 * FiefdomFarm takes the materials and sets the time; FiefdomFarmFinish clears it and raises both
 * the farm's count and the recharge of moves by one.
 */
namespace Brix.Server;

/// <summary>The farm turns materials into a higher recharge of the resource board's moves.</summary>
internal static class FarmRules
{
    private const string Farm = "농장", Count = "강화횟수", End = "강화완료";

    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("FiefdomFarm", FiefdomFarm),
        ("FiefdomFarmFinish", FiefdomFarmFinish),
    ];

    private static object? FiefdomFarm(ISocket socket)
    {
        var farm = new Building(socket, Farm);
        DictionaryReader work = farm.Row.Dictionary("기능");
        Hack.Check(farm.Record.Long(End, 0) == 0, Farm + "횟수 완료가 되야함");
        // With 횟수 at 5 and a grade of 2 the limit is 5 × 3 = 15, so 14 finished jobs allow one
        // more.
        CheckLeft(farm, work);
        // The price depends on the jobs finished so far: after 3 of them the entry at place 3
        // applies.
        long held = socket.User.Long("재료", 0),
            need = Building.At(work.IList("재료", null), farm.Record.Long(Count, 0), "재료");
        Hack.Check(held >= need, $"재료 보유:{BlackboardNet.Decimal(held)} 부족");
        socket.User.Set("재료", held - need);
        farm.Record.Set(End, socket.Epoch + work.Long("시간", 0));
        return null;
    }

    private static object? FiefdomFarmFinish(ISocket socket)
    {
        var farm = new Building(socket, Farm);
        Hack.Check(farm.IsDue(End, socket.Epoch), Farm + "횟수 완료가 되야함");
        // The count goes up only below, so what passed at the start passes here too, unless the
        // table or the grade has changed.
        CheckLeft(farm, farm.Row.Dictionary("기능"));
        farm.Record.Set(End, 0L);
        farm.Record.Set(Count, farm.Record.Long(Count, 0) + 1);
        DictionaryTracer board = socket.User.Dictionary("매치3", true);
        board.Set("이동횟수충전", board.Long("이동횟수충전", 0) + 1);
        return null;
    }

    /// <summary>Every grade allows the same number again, over the farm's whole life.</summary>
    private static void CheckLeft(Building farm, DictionaryReader work) =>
        Hack.Check(work.Long("횟수", 0) * (farm.Grade + 1) > farm.Record.Long(Count, 0), Farm + "횟수 초과");
}
