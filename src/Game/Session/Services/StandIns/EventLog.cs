using System.Text;
using Engine;

namespace Brix;

/// <summary>
/// Stands in for analytics, attribution and messaging: what would be told to them lies in a file on this
/// computer, and nothing leaves it.
/// </summary>
internal sealed class EventLog : IAnalytics, IAttribution, IMessaging
{
    private const int Longest = 1 << 20;

    private readonly StringBuilder unsaved = new();
    private bool isSaving, isBroken;
    private long length;

    public bool AutoInit { get; set; } = true;

    private static string File => PlayerFolder.File("events.log");

    public void CheckDependencies(Action<int> answer) => answer(IAnalytics.Available);

    public void LogEvent(string name) => Write($"event {name}");

    public void LogEvent(string name, string parameter, string value) => Write($"event {name}: {parameter} = {value}");

    public void Start(string key, string program) => Write("attribution starts");

    public void TrackEvent(string name, IReadOnlyDictionary<string, string> values) =>
        Write($"attribution {name}: {string.Join(", ", values.Select(value => $"{value.Key} = {value.Value}"))}");

    public void Listen(Action<string> onToken, Action<string> onMessage) { }

    /// <summary>
    /// PERF: one event of the game may be dozens of lines, which are saved together at the end of the frame.
    /// </summary>
    private void Write(string line)
    {
        if (isBroken) return;
        unsaved.AppendLine(line);
        if (isSaving) return;
        isSaving = true;
        BehaviourManager.AddEvent(BehaviourManager.Mode.EndOfFrame, _ => Save(), once: true);
    }

    private void Save()
    {
        isSaving = false;
        string lines = unsaved.ToString();
        unsaved.Clear();
        try
        {
            Directory.CreateDirectory(PlayerFolder.Root);
            // Every run begins anew, and so does a run that has told very much.
            if (length is 0 or > Longest) System.IO.File.WriteAllText(File, lines);
            else System.IO.File.AppendAllText(File, lines);
            length = (length > Longest ? 0 : length) + lines.Length;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            isBroken = true;
            Log.Warn($"The list of events can't be written: {fault.Message}");
        }
    }
}
