using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// Gathers what the runs of a dungeon have brought. The player sees the sum in one popup when he has a moment, and at
/// the latest before he enters another dungeon.
/// </summary>
public sealed class DungeonSpoils : Component
{
    private const string Rule = "DungeonClear";

    private readonly Dictionary<int, SynthesisResult> sums = [];
    private readonly SortedSet<int> waiting = [];

    public static DungeonSpoils? Instance { get; private set; }

    public required Reward Popup { get; init; }

    /// <summary>Shows what another dungeon has brought, and goes on when that has been seen.</summary>
    /// <returns>False when nothing waits.</returns>
    public bool ShowBefore(int dungeon, Action next)
    {
        int[] others = [.. waiting.Where(kind => kind != dungeon)];
        Array.ForEach(others, Show);
        if (others.Length == 0 || !Popup.Busy) return false;
        Popup.onEnd.AddOnce(next);
        return true;
    }

    internal static void Reset() => Instance = null;

    protected override void OnCreated()
    {
        Instance = this;
        ApiGateway.Instance!.BindMethodResult(Rule, OnClear);
    }

    protected override void OnDestroyed()
    {
        ApiGateway.Instance?.UnbindMethodResult(Rule, OnClear);
        if (Instance == this) Instance = null;
    }

    private void OnClear(MethodResult call)
    {
        int dungeon = (int)Enum.Parse<BlackboardNet.Dungeon>(((ListObject)call.Return!).String(0, "")!);
        if (!sums.TryGetValue(dungeon, out SynthesisResult? sum))
            sum = sums[dungeon] = Object.Add(
                new SynthesisResult { reward = Popup, methodDictionary = DataReference.Parse("String/던전결과") });
        sum.OnMethodResult(call);
        if (waiting.Add(dungeon)) Arrivals.Add(() => Show(dungeon), () => Popup.Busy, earned: true);
    }

    private void Show(int dungeon)
    {
        if (!waiting.Remove(dungeon)) return;
        sums[dungeon].ShowAndClear($"{dungeon}");
        if (Popup.Busy) Popup.Object.Get<Passing>()!.Begin();
    }
}
