using System.Numerics;
using Brix.Kit;
using Engine;

namespace Brix.Match3;

/// <summary>
/// Shows the good that a gem pays, and how much of it has come in since the board was opened. Its tenths are what its
/// gems have filled of the next one.
/// </summary>
public sealed class GoalChip : Component
{
    private const float Swell = .3f;

    private long amount, tenths;

    public required Tile Gem { get; init; }
    public string Good { get; set; } = "";
    public required Label Text { get; init; }

    /// <summary>Where the goods land.</summary>
    public required RectTransform Icon { get; init; }

    /// <summary>The names and amounts of the goods that a tile, a move or an advert pays.</summary>
    public static ListObject RewardOf(string key) =>
        Data.Root.Dictionary("Match3", true).Dictionary("보상", true).List(key, false) ?? [];

    /// <summary>How many tiles have had their part of a reward, by what is saved with the board.</summary>
    public static long PaidBefore(string key)
    {
        ListReader keys = Tables.Of("Match3").List("TileKeys");
        int tile = keys.IndexOf(key);
        return Player.User.Dictionary("매치3").List("나눈보상").Long(tile < 0 ? keys.Count : tile);
    }

    /// <param name="begun">The tenths of the next one.</param>
    public void Clear(long begun) => Show(0, begun);

    /// <summary>Adds what the reward holds of the chip's good.</summary>
    /// <param name="begun">The tenths of the next one after it.</param>
    public void Count(ListObject reward, long begun)
    {
        long sum = amount;
        for (int i = 0; i + 1 < reward.Count; i += 2)
            if (reward.String(i, "") == Good) sum += reward.Long(i + 1, 0);
        if ((sum, begun) == (amount, tenths)) return;
        Show(sum, begun);
        Object.Get<Passage>()!.Play(Look.Motion.DotPop, Easing.Out, share =>
            Icon.LocalScale = new(1 + Swell * (1 - share)));
    }

    protected override void OnEnabled() => Icon.LocalScale = Vector3.One;

    private void Show(long sum, long begun)
    {
        (amount, tenths) = (sum, begun);
        Text.Text = Numbers.Tenths(10 * sum + begun);
        Text.Color = sum + begun > 0 ? Look.Color.TextMain : Look.Color.TextOff;
    }
}
