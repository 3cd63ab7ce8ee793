using Brix.Server;

namespace Brix.Host;

/// <summary>
/// Follows the device's documents, from the first call on that may end otherwise there than here, to find what has to
/// be corrected. A device also goes on playing while an answer travels: the corrections in it are then written over
/// what those calls did, so the places that they touched are sent once more with the next answer.
/// </summary>
internal sealed class DeviceCopy(Session session, Documents server)
{
    private readonly DictionaryObject touched = [];
    private Documents? documents;
    private DictionaryObject? travelling;
    private bool arrived = !session.HasCorrected;

    /// <summary>Must be called before the call runs, for the copy is taken as things stand.</summary>
    public void Follow() => documents ??= server.Copy();

    /// <summary>Here the device took in an answer. If that was an earlier one, the last is still travelling.</summary>
    public void Receive(long receipt)
    {
        if (receipt != session.Receipt) return;
        arrived = true;
        TakeIn();
    }

    /// <summary>Before a call: without the last corrections the device made it on the documents it had.</summary>
    public void Meet()
    {
        if (arrived || travelling is not null) return;
        travelling = (DictionaryObject)Json.ToJsonObject(session.LastAnswer)!;
        Corrections.Add(travelling, touched);
        documents = session.Uncorrected ?? server.Copy();
    }

    /// <summary>What a call changed here.</summary>
    public void Note(DictionaryTracer changes)
    {
        if (travelling is not null) Corrections.Add(changes.Update, touched);
    }

    /// <summary>Runs the call as the device did.</summary>
    public void Run(Rule rule, Call call)
    {
        if (documents is null) return;
        using (documents.Hang())
        {
            var context = new DeviceContext(documents, session.Begin);
            try { context.Run(rule, call, call.Epoch); }
            catch (Exception) { return; /* The device refused it as well and has nothing to take back. */ }
            Note(context.Changes);
        }
    }

    /// <summary>The corrections of both documents, and the device's state that they are meant for.</summary>
    public (DictionaryObject User, DictionaryObject Letterbox) Finish()
    {
        Meet();
        TakeIn();
        session.Uncorrected = documents;
        return documents is null
            ? ([], [])
            : (Find("User", documents.User, server.User), Find("Letterbox", documents.Letterbox, server.Letterbox));
    }

    private void TakeIn()
    {
        if (travelling is null) return;
        travelling.Dictionary("User", false)?.UpdateInChildren(documents!.User);
        travelling.Dictionary("Letterbox", false)?.UpdateInChildren(documents!.Letterbox);
        travelling = null;
    }

    private DictionaryObject Find(string name, DictionaryObject devices, DictionaryObject own)
    {
        DictionaryObject result = Corrections.Between(devices, own);
        if (touched.Dictionary(name, false) is { } places) Corrections.Add(Corrections.Now(places, own), result);
        return result;
    }
}
