using Brix.Server;

namespace Brix.Host;

/// <summary>
/// Runs a device's calls on the server's documents. The device can't take a call back: one that ends otherwise here is
/// answered with the server's values, never with an error, which the device would only answer by sending it again.
/// </summary>
internal sealed class Batch
{
    /// <summary>How far a device's clock may run ahead, in seconds.</summary>
    private const long Ahead = 10;

    private readonly World world;
    private readonly Session session;
    private readonly DeviceCopy device;
    private readonly ServerContext server;
    private readonly List<Write> writes;
    private readonly DictionaryObject returns = [];
    private readonly long latest;

    private Batch(World world, Account account, Session session, List<Write> writes)
    {
        this.world = world;
        this.session = session;
        this.writes = writes;
        device = new(session, account.Documents);
        server = new(world, account, session.Begin);
        latest = Math.Max(session.LastCall, session.Now(world.Clock) + Ahead);
    }

    /// <summary>The answer's data as JSON text. Calls that were run before are not run again.</summary>
    public static string Answer(World world, Account account, Call[] calls, List<Write> writes)
    {
        Session session = account.Session!;
        Call[] fresh = [.. calls.Where(call => !session.Calls.Knows(call.ID)).DistinctBy(call => call.ID)];
        if (fresh.Length > 0)
        {
            var batch = new Batch(world, account, session, writes);
            using (account.Documents.Hang())
                foreach (Call call in fresh) batch.Run(call);
            session.Calls.Add(account.ID, [.. fresh.Select(call => call.ID)], writes);
            session.LastAnswer = Json.Serialize(batch.Finish(account));
        }
        else if (calls.Length == 0 || !session.Calls.LastBeganWith(calls[0].ID))
        {
            // A late copy: its answer reaches nobody.
            return "{}";
        }
        writes.Add(account.Save());
        return session.LastAnswer;
    }

    private void Run(Call call)
    {
        if (call.Method == Packets.Receipt)
        {
            device.Receive(INumerics.ToLong(call.Data, 0));
            return;
        }
        device.Meet();
        long epoch = session.LastCall = Math.Clamp(call.Epoch, session.LastCall, latest);
        if (epoch != call.Epoch || ServerContext.MayDiffer(call.Method)) device.Follow();
        if (!world.Rules.TryGetValue(call.Method, out Rule? rule)) return;
        try
        {
            object? result = server.Run(rule, call, epoch, writes);
            if (server.Informed) returns[call.Method] = result;
            device.Note(server.Changes);
        }
        catch (Exception e)
        {
            // Whatever a device sends, it must not stop the server.
            // Refusals are the game's own; the rest may be a fault.
            if (e is not Hack) world.Log($"{call.Method} failed: {e}");
            device.Follow();
            if (server.BookedRow(call) is { } row) returns[call.Method] = row;
        }
        device.Run(rule, call);
    }

    private DictionaryObject Finish(Account account)
    {
        (DictionaryObject user, DictionaryObject letterbox) = device.Finish();
        session.HasCorrected = user.Count + letterbox.Count > 0;
        if (server.IsRanked)
        {
            DictionaryObject places = world.Rankings.Places(account, server.RankedSeason);
            // No call depends on the place among the stages, so it may come at any time.
            session.HasCorrected |= server.RankedSeason > 0;
            places.UpdateInChildren(account.Documents.User);
            Corrections.Add(places, user);
        }
        var result = new DictionaryObject();
        if (user.Count > 0) result["User"] = user;
        if (letterbox.Count > 0) result["Letterbox"] = letterbox;
        if (returns.Count > 0) result["Return"] = returns;
        if (session.HasCorrected) result[Packets.Receipt] = ++session.Receipt;
        else session.Uncorrected = null;
        return result;
    }
}
