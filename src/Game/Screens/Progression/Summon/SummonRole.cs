using System.Globalization;
using Brix.Server;
using Engine;

namespace Brix.Q5;

/// <summary>Shows the odds of each grade at one summon level, or between two.</summary>
public sealed class SummonRole : Component
{
    private DictionaryReader role;
    private int lv;

    /// <summary>The index of the inventory's part.</summary>
    public int Part { get; set; }

    /// <summary>Beyond either end it goes on at the other.</summary>
    public int LV { get => lv; set => lv = MiniMath.Repeat(value, 0, Role.Count); }

    /// <summary>How far the odds have come towards those of the next level.</summary>
    public float NextLv { get; set; }

    /// <summary>The chance that anything is drawn at all.</summary>
    public float mulRole { get; set; } = 1;

    public Label? lvText { get; set; }
    public Label[] roleTexts { get; set; } = [];

    /// <summary>Raised with the number of grades that were written.</summary>
    public SceneEvent<int> onUpdated { get; } = new();

    public DictionaryReader Role => role.IsValid ? role : role = Tables.Of("Summon").Dictionary("확률");

    public static string Percent(double chance) => chance.ToString("0.000%", CultureInfo.InvariantCulture);

    /// <summary>
    /// The summed chances of the artifacts' grades. Those at their highest level are not drawn; none when all are.
    /// </summary>
    public static double[]? ArtifactOdds()
    {
        double[] grades = Numbers(Tables.Of("Summon").List("유물확률"));
        double[]? each = BlackboardNet.ArtifactRoles(
            Tables.Of("Manager").Long("유물강화"), grades, Player.User.Dictionary("인벤토리").List(Summon.Artifacts));
        return each?.Chunk(each.Length / grades.Length).Select(grade => grade[^1]).ToArray();
    }

    public void SetFloatLevel(float level)
    {
        LV = (int)level;
        NextLv = level - lv;
    }

    public void AddLV(int add)
    {
        LV = lv + add;
        UpdateRoleTexts();
    }

    public void UpdateRoleTexts()
    {
        string part = BlackboardNet.Inventories[Part];
        lvText?.Text = Words.Fill(Tables.Of("Summon").Dictionary("확률표시").String(part, "")!, lv);

        double[] row = part != Summon.Artifacts
            ? LevelOdds()
            : ArtifactOdds() ?? Numbers(Tables.Of("Summon").List("유물확률"));
        int grades = Math.Min(roleTexts.Length, row.Length);
        for (int i = 0; i < grades; i++) roleTexts[i].Text = Percent((row[i] - (i > 0 ? row[i - 1] : 0)) * mulRole);
        onUpdated.Raise(grades);
    }

    protected override void OnStarted() => UpdateRoleTexts();

    private static double[] Numbers(ListReader list) =>
        [.. Enumerable.Range(0, list.Count).Select(i => list.Double(i, 0))];

    private double[] LevelOdds()
    {
        double[] row = Numbers(Role.List($"{lv}"));
        if (NextLv <= 0 || lv + 1 >= Role.Count) return row;
        ListReader next = Role.List($"{lv + 1}");
        return [.. row.Select((chance, i) => Mathd.Lerp(chance, next.Double(i, 0), NextLv))];
    }
}
