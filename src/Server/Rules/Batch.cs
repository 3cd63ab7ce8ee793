using Brix.Server;

namespace Brix.Host;

/// <summary>
/// Runs a device's calls on the server's documents. From the first one on that may end otherwise than it did on the device,
/// a copy of the device's documents goes along, so that in the end the difference can be sent back. The device can't take a
/// call back: a refused one is answered with the server's values, never with an error, which it would only send again.
/// </summary>
internal sealed class Batch
{
    /// <summary>How far a device's clock may run ahead, in seconds.</summary>
    private const long Ahead = 10;

    private readonly World world;
    private readonly Session session;
    private readonly Documents documents;
    private readonly ServerContext server;
    private readonly List<Write> writes;
    private readonly Overtaken overtaken;
    private readonly DictionaryObject returns = [];
    private readonly long latest;
    private Documents? device;

    private Batch(World world, Account account, Session session, List<Write> writes)
    {
        (this.world, this.session, this.writes) = (world, session, writes);
        documents = account.Documents;
        server = new(world, account, session.Begin);
        overtaken = new(session);
        latest = Math.Max(session.LastCall, world.Clock.Now + Ahead);
    }

    /// <summary>The answer's data as JSON text. Calls that were run before are not run again.</summary>
    public static string Answer(World world, Account account, Call[] calls, List<Write> writes)
    {
        Session session = account.Session!;
        Call[] fresh = [.. calls.Where(call => !session.Calls.Knows(call.ID)).DistinctBy(call => call.ID)];
        if (fresh.Length == 0) return calls.Length > 0 && session.Calls.LastBeganWith(calls[0].ID) ? session.LastAnswer : "{}";

        var batch = new Batch(world, account, session, writes);
        using (batch.documents.Hang())
            foreach (Call call in fresh) batch.Run(call);
        session.Calls.Add(account.ID, [.. fresh.Select(call => call.ID)], writes);
        session.LastAnswer = Json.Serialize(batch.Result(account));
        session.Answered = world.Clock.Now;
        writes.Add(account.Save());
        return session.LastAnswer;
    }

    private void Run(Call call)
    {
        long epoch = session.LastCall = Math.Clamp(call.Epoch, session.LastCall, latest);
        if (epoch != call.Epoch || ServerContext.MayDiffer(call.Method)) device ??= documents.Copy();
        if (!world.Rules.TryGetValue(call.Method, out Rule? rule)) return;
        try
        {
            object? result = server.Run(rule, call, epoch, writes);
            if (server.Informed) returns[call.Method] = result;
            overtaken.Note(call, server.Changes);
        }
        catch (Exception e)
        {
            // Whatever a device sends, it must not stop the server. Refusals are the game's own; the rest may be a fault.
            if (e is not Hack) world.Log($"{call.Method} failed: {e}");
            device ??= documents.Copy();
            if (server.BookedRow(call) is { } row) returns[call.Method] = row;
        }
        if (device is not null) RunOnDevice(rule, call);
    }

    private void RunOnDevice(Rule rule, Call call)
    {
        using (device!.Hang())
        {
            var context = new DeviceContext(device, session.Begin);
            try
            {
                context.Run(rule, call, call.Epoch);
                overtaken.Note(call, context.Changes);
            }
            catch (Exception) { /* The device refused it as well, then it has nothing to take back. */ }
        }
    }

    private DictionaryObject Result(Account account)
    {
        DictionaryObject user = device is null ? [] : Corrections.Between(device.User, documents.User);
        DictionaryObject letterbox = device is null ? [] : Corrections.Between(device.Letterbox, documents.Letterbox);
        overtaken.AddTo(user, "User", documents.User);
        overtaken.AddTo(letterbox, "Letterbox", documents.Letterbox);
        if (server.IsRanked)
        {
            DictionaryObject places = world.Rankings.Places(account, server.Season);
            places.UpdateInChildren(documents.User);
            Corrections.Add(places, user);
        }
        var result = new DictionaryObject();
        if (user.Count > 0) result["User"] = user;
        if (letterbox.Count > 0) result["Letterbox"] = letterbox;
        if (returns.Count > 0) result["Return"] = returns;
        return result;
    }
}
