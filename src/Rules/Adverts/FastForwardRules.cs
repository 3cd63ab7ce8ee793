/*
 * Moves an end time stored in the user document closer to now and charges for it. The request
 * gives the slash-separated path to that time and a price as good and amount; the Manager table
 * gives the seconds that each unit buys.
 */
namespace Brix.Server;

/// <summary>Brings the end of a running job nearer, for tickets, jewels or an advert.</summary>
internal static class FastForwardRules
{
    private const long Longest = 5 * BlackboardNet.DaySeconds;
    private const string Advert = "광고가속";

    public static IEnumerable<(string Name, Rule Rule)> All => [("FastForward", FastForward)];

    private static object? FastForward(ISocket socket)
    {
        DictionaryObject request = socket.Packet<DictionaryObject>();
        string[] path = request.String("Time", "")!.Split('/');
        ListReader price = request.List("Price", false);
        string good = price.String(0, "")!;
        long amount = good == Advert ? 1 : price.Long(1, 0);
        long secondsEach = socket.Table("Manager").Long(good switch
        {
            Advert => "광고가속시간",
            "보석" => "보석가속시간",
            "가속티켓" => "타켓가속시간",
            _ => "",
        }, 0);
        Hack.Check(amount >= 0 && secondsEach > 0, good + " 부족!!");

        int start = path[0] == "User" ? 1 : 0;
        // Checked before payment, so a job that is over, or ends more than five days ahead, costs
        // nothing.
        if (amount == 0 || socket.User.DataFind(start, path) is not long end || end - socket.Epoch is < 1 or > Longest)
            return null;
        if (good == Advert) socket.WatchedAds("시간빨리감기");
        else socket.User.AddGood(good, -amount);
        // Two units of 60 seconds take an end 100 seconds ahead to 20 seconds ago, which leaves
        // the job finished.
        socket.User.DataSet(end - amount * secondsEach, start, path);
        return null;
    }
}
