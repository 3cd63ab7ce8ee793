namespace Brix.Server;

/// <summary>What a visit brings: a reward for each day's attendance, and spins of the roulette.</summary>
internal static class VisitRules
{
    private const int Prizes = 6;

    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("Attendance", Attendance),
        ("Roulette", Roulette),
    ];

    /// <summary>The first claim of a day moves on to the next reward, the second repeats it for an advert.</summary>
    private static object? Attendance(ISocket socket)
    {
        DictionaryTracer record = socket.User.Dictionary("출석", true);
        ListReader days = socket.Table("SideGames").List("출석");
        long done = record.Long("완료", 0);
        if (socket.IsLocalAnotherDay(record.Long("시간", 0)))
        {
            done = done < days.Count ? done + 1 : 1;
            record.Set("광고", 0L);
            record.Set("완료", done);
        }
        else
        {
            Hack.Check(record.Long("광고", 0) == 0 && done > 0, "출석 보상 날짜 오류");
            record.Set("광고", 1L);
        }
        socket.User.AddGoods(days.List((int)done - 1));
        record.Set("시간", socket.Epoch);
        return null;
    }

    private static object? Roulette(ISocket socket)
    {
        DictionaryTracer record = socket.User.Dictionary("룰렛", true);
        DictionaryReader wheel = socket.Table("SideGames").Dictionary("룰렛");
        Hack.Check(socket.Epoch - record.Long("시간", 0) >= wheel.Long("인터벌", 0), "룰렛 시간 버그");
        long free = record.Long("남은횟수", 0), adverts = record.Long("광고보기", 0);
        Hack.Check(adverts > 0, "룰렛 남은 횟수 0");
        int prize = socket.Random(0, Prizes);
        socket.User.AddGoods(wheel.List("상품").List(prize));
        if (free > 0) record.Set("남은횟수", free - 1);
        else record.Set("광고보기", adverts - 1);
        record.Set("시간", socket.Epoch);
        return prize;
    }
}
