using Brix.Server;

namespace Brix.Host;

/// <summary>
/// Notes what calls changed that the device may have made before it took in the last answer's corrections. Those were then
/// written over what the calls had done there, so these places are sent once more.
/// </summary>
internal sealed class Overtaken(Session session)
{
    /// <summary>Seconds that an answer may be on its way.</summary>
    private const long Travel = 1;

    private DictionaryObject? changed;

    public void Note(Call call, DictionaryTracer changes)
    {
        if (call.Epoch > session.Answered + Travel || session.LastAnswer is "" or "{}") return;
        changed ??= (DictionaryObject)Json.ToJsonObject(session.LastAnswer)!;
        Corrections.Add(changes.Update, changed);
    }

    /// <summary>Adds the server's present values at these places to a document's corrections.</summary>
    public void AddTo(DictionaryObject corrections, string name, DictionaryObject server)
    {
        if (changed?.Dictionary(name, false) is { } places) Corrections.Add(Corrections.Now(places, server), corrections);
    }
}
