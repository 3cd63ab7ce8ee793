/*
 * Pays the passes for chapters, level and hours played. Reached lists the rows of a pass that the
 * player's progress opens, and both handlers hand these to PassColumns.Take, which marks a row's
 * place in the column's mask and pays it once. The free column needs no purchase; the golden one
 * needs a paid shop product, which the request names and IsBought checks against the pass.
 */
using System.Globalization;

namespace Brix.Server;

/// <summary>Passes that pay for chapters, levels and hours played.</summary>
public static class PassRules
{
    private const string Chapters = "챕터";
    private const double HourSeconds = 3600;

    internal static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("SetPassReward", SetPassReward),
        ("SetPassAllReward", SetPassAllReward),
    ];

    private static object? SetPassReward(ISocket socket)
    {
        ListObject request = socket.Packet<ListObject>();
        string pass = request.String(0, "")!, name = request.String(2, "")!;
        long position = request.Long(1, -1);
        int column = PassColumns.Parse(name);
        Hack.Check(column == PassColumns.Free || IsBought(socket, pass, request.String(4, "")!), pass + "패스 미구입");
        (int Position, ListReader Rewards) row = Reached(socket, pass).FirstOrDefault(row => row.Position == position);
        // Without a match FirstOrDefault gives position 0, which is also a real place, so the
        // validity of the rewards decides and not the position.
        Hack.Check(row.Rewards.IsValid, PassColumns.Refused(column, column, position));
        Hack.Check(PassColumns.Take(socket.User, column, pass, 0, row.Position, row.Rewards),
            PassColumns.Refused(column, position, column));
        return new ListObject { name, pass, BlackboardNet.Decimal(position) };
    }

    private static object? SetPassAllReward(ISocket socket)
    {
        ListObject request = socket.Packet<ListObject>();
        string pass = request.String(0, "")!;
        int columns = IsBought(socket, pass, request.String(1, "")!) ? PassColumns.Names.Length : 1;
        (int Position, ListReader Rewards)[] rows = [.. Reached(socket, pass)];
        // Tells the client the pass and, for each column, the last position paid by this call; a
        // column that paid nothing stays null.
        var last = new ListObject { pass, null, null };
        for (int column = 0; column < columns; column++)
        {
            // The rows were read into an array because Reached is an iterator and would compute
            // everything again for the second column.
            foreach ((int position, ListReader rewards) in rows)
            {
                if (PassColumns.Take(socket.User, column, pass, 0, position, rewards))
                    last[1 + column] = BlackboardNet.Decimal(position);
            }
        }
        return last;
    }

    /// <summary>The rows whose threshold the player has reached, with their places in the table.</summary>
    private static IEnumerable<(int Position, ListReader Rewards)> Reached(ISocket socket, string pass)
    {
        DictionaryReader table = socket.Table("Pass");
        if (pass == Chapters)
        {
            ListReader chapters = table.List(pass);
            int open = BlackboardNet.ChapterIndex(socket.User.Dictionary("스테이지", true).String("오픈", "")!);
            // Pays the chapters before the open one: index 3 gives positions 0, 1 and 2, cut at
            // the length of the table.
            for (int i = 0; i < Math.Min(open, chapters.Count); i++) yield return (i, chapters.List(i));
            yield break;
        }
        double progress = Progress(socket, pass);
        int position = 0;
        foreach ((string threshold, object? rewards) in table.Dictionary(pass))
        {
            if (progress >= int.Parse(threshold, CultureInfo.InvariantCulture))
                yield return (position, rewards as ListObject);
            // Counts rows that aren't reached too, since the position is the place in the table
            // and picks the claim bit. With thresholds 10, 20, 30 and level 25, positions 0 and 1
            // are returned.
            position++;
        }
    }

    /// <summary>
    /// Hours join the stored seconds with those of the running session and keep their fraction:
    /// 5400 seconds are 1.5, which reaches threshold 1 but not 2. An unknown pass has progress 0.
    /// </summary>
    private static double Progress(ISocket socket, string pass) => pass switch
    {
        "레벨" => socket.User.Long("LV", 0),
        "접속시간" => (socket.User.Dictionary("기록", true).Long("접속시간", 0) + socket.AccessTime) / HourSeconds,
        _ => 0,
    };

    /// <summary>Only the pass's own product of the shop opens its golden column.</summary>
    public static bool IsBought(DictionaryReader user, DictionaryReader shop, string pass, string product)
    {
        DictionaryReader row = shop.Dictionary(product);
        // The product's name comes from the request, so its row must be in the 패스 tab and in this
        // pass's group before the payment record counts. A product that isn't in the shop reads as
        // empty strings and fails.
        return row.String("메인탭", "") == "패스" && row.String("그룹", "") == pass &&
            user.Dictionary("결제기록").List(product).Long(0, 0) > 0;
    }

    private static bool IsBought(ISocket socket, string pass, string product) =>
        IsBought(socket.User, socket.Table("Shop"), pass, product);
}
