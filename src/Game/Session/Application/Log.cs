/*
 * Listens to the engine's log from creation to destruction and lets one error per instance
 * through. The entry is claimed on the thread that wrote it. From there the work moves to the
 * scene loop, which hands Web a delegate that builds the packet from the entry, the device and the
 * data tree.
 */
using Brix.Server;
using Engine;

namespace Brix.Diagnostics;

/// <summary>
/// Reports the first error of a run to the game server, with the player's documents. Nobody waits for the answer.
/// </summary>
public sealed class Log : Component
{
    private const int Seconds = 99;

    private LogEntry? first;

    protected override void OnCreated() => Engine.Log.Watched += Listen;

    protected override void OnDestroyed() => Engine.Log.Watched -= Listen;

    /// <summary>Runs on the thread that wrote the entry.</summary>
    private void Listen(LogEntry entry)
    {
        // The level is tested first, so a warning never takes the one place. If two threads write
        // errors at once, the exchange gives null to one, which goes on; the other gets the stored
        // entry and returns.
        if (entry.Level != LogLevel.Error || Interlocked.CompareExchange(ref first, entry, null) is not null) return;
        Engine.Log.Watched -= Listen;
        SceneLoop.Current.Post(
            () => Web.Instance?.Post(
                () => Packets.Report(Web.Instance.Server, Account.User, Json.Serialize(Report(entry))), Seconds, null));
    }

    private static DictionaryObject Report(LogEntry entry)
    {
        // Both keys are taken out of the clone before it enters the report; without a "User"
        // document the report carries an empty one.
        DictionaryObject user = Data.Root.Dictionary("User", false)?.CloneInChildren() ?? [];
        user.Remove("Password");
        user.Remove("DecryptionKey");
        return new()
        {
            ["Device"] = Account.DeviceUniqueIdentifier,
            ["Device Model"] = DeviceInfo.Model,
            ["Device OS"] = DeviceInfo.OperatingSystem,
            ["AppStore"] = Initialization.instance?.AppStore.Name,
            ["Version"] = DeviceInfo.ProgramVersion,
            ["Data Version"] = Assets.Instance is null ? null : Assets.LastVersion,
            ["Language"] = Setup.SystemLanguageToISO(Setup.SystemLanguage),
            ["Error Type"] = entry.Exception is null ? "Error" : "Exception",
            ["Error Log"] = entry.At.Length == 0 ? entry.Text : $"{entry.At}: {entry.Text}",
            ["Error Trace"] = entry.Exception?.StackTrace ?? "",
            ["User"] = user,
            ["Letterbox"] = Data.Root.Dictionary("Letterbox", false) ?? [],
        };
    }
}
