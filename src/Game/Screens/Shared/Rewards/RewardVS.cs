using Brix.Server;
using Engine;

namespace Brix;

/// <summary>Shows the rank that a promotion fight has won, and what it adds to the hero.</summary>
public sealed class RewardVS : Component
{
    public required Label level { get; init; }
    public required Label propertyItem { get; init; }
    public DataReference AtkFormat { get; set; } = DataReference.Parse("String/승급결과/공격력");
    public DataReference HpFormat { get; set; } = DataReference.Parse("String/승급결과/생명력");
    public DataReference SpeedFotmat { get; set; } = DataReference.Parse("String/승급결과/이동속도");

    /// <summary>It is shown for a promotion's result only, which may have waited until its field was left.</summary>
    public bool afterField { get; set; }

    protected override void OnEnabled()
    {
        bool promoted = afterField || Q5.Field.Instance?.FieldMap == BlackboardNet.Map.Promotion;
        propertyItem.Object.Parent!.Active = promoted;
        if (!promoted) return;
        int passed = Player.User.Int("승급진행") - 1;
        DictionaryReader stats = Tables.Of("Promotion").Dictionary($"{passed}").Dictionary("능력치");
        level.Text = $"{Math.Max(1, passed)}";
        propertyItem.Text = string.Join('\n', Line(AtkFormat, "공격력"), Line(HpFormat, "생명력"), Line(SpeedFotmat, "이동속도"));

        string Line(DataReference format, string stat) =>
            Words.Fill(format.Get(""), MiniMath.ToPercentString(stats.Double(stat), 2));
    }
}
