using Engine;

namespace Brix;

/// <summary>Gathers the gains of many rule calls, and shows their sum in one reward popup when it is told to.</summary>
public sealed class SynthesisResult : Component
{
    /// <summary>The rule name under which the popup tells of a sum.</summary>
    public const string Method = "__SynthesisResult";

    private static readonly List<SynthesisResult> SynthesisResults = new(2);

    private readonly DictionaryObject origin = [], result = [];
    private string[] bound = [];

    public required Reward reward { get; init; }

    /// <summary>Where the rules' names are found, each with its title.</summary>
    public DataReference methodDictionary { get; set; }

    /// <summary>Looked up each time, for the titles follow the language.</summary>
    public DictionaryReader Methods => methodDictionary.Get<DictionaryObject?>(null);

    /// <summary>Whether it listens.</summary>
    public bool Bind
    {
        get;
        set
        {
            if (value == field) return;
            field = value;
            if (value)
            {
                SynthesisResults.Add(this);
                foreach (string method in bound = [.. Methods.Keys])
                    ApiGateway.Instance!.BindMethodResult(method, OnMethodResult);
                return;
            }
            SynthesisResults.Remove(this);
            foreach (string method in bound) ApiGateway.Instance?.UnbindMethodResult(method, OnMethodResult);
        }
    }

    public static void ShowAndClearAll(string method)
    {
        foreach (SynthesisResult collector in SynthesisResults.ToArray()) collector.ShowAndClear(method);
    }

    public void OnMethodResult(MethodResult call) => Gains.Join(call, origin, result);

    /// <summary>Shows all that was gathered under the title of one of its rules.</summary>
    public void ShowAndClear(string method)
    {
        if (result.Count == 0 || !Methods.ContainsKey(method)) return;
        ApiGateway.Instance!.SendQueue();
        var sum = new Reward.Result(Methods.String(method, "")!, Method, origin, result);
        origin.Clear();
        result.Clear();
        reward.Show(sum);
    }

    protected override void OnDestroyed() => Bind = false;

    internal static void Reset() => SynthesisResults.Clear();
}
