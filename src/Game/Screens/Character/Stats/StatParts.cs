using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>What the pages that raise levels have in common.</summary>
internal static class StatParts
{
    private const float RowHeight = 128, RatioWidth = 128;

    private static readonly int[] ratios = [1, 10, 100];

    /// <summary>Which stats growth and enhancement list, and where their formulas stand.</summary>
    public static DictionaryReader Settings => WorldAssets.Settings("Enhance");

    /// <summary>The entries of one page: a stat, and the path below that key.</summary>
    public static IEnumerable<(string Stat, DataReference Formula)> Entries(
        this DictionaryReader settings, string page, string key)
    {
        ListReader list = settings.List(page);
        return Enumerable.Range(0, list.Count).Select(i => list.Dictionary(i))
            .Select(entry => (entry.String("name", "")!, DataReference.Parse(entry.String(key, ""))));
    }

    /// <summary>How many levels a press asks for.</summary>
    public static SceneObject Ratios(Action<int> chosen)
    {
        return Tabs([.. ratios.Select(Ratio)]).Named("Ratio");

        SceneObject Ratio(int ratio) => Tab($"×{ratio}", on =>
        {
            if (on) chosen(ratio);
        }).Named($"x{ratio}").Width(RatioWidth);
    }

    /// <summary>The pieces of a row that every <see cref="StatRow"/> writes.</summary>
    public readonly record struct Stat(Image Icon, Label Title, Label Level, Label Property, Label Gain);

    /// <summary>Picture, name, level and bonus, and then the row's own controls.</summary>
    public static SceneObject StatLine(out Stat stat, params ReadOnlySpan<SceneObject?> controls)
    {
        SceneObject part = Row(
            Layers(Icon("stat_attack").Pin(.5f, .5f).Get(out Image icon)).Size(96),
            Column(4,
                Heading("").Unbroken().Get(out Label title),
                Body("", Look.Color.TextSoft).Unbroken().Get(out Label level)).GrowX(),
            Column(0,
                Heading("", Look.Color.Good).Unbroken().Right().Get(out Label property),
                Small("").Unbroken().Right().Hidden().Get(out Label gain)))
            .Holding(controls).Height(RowHeight);

        stat = new(icon, title, level, property, gain);
        return part;
    }

    public static void CheerWhenRaised(StatRow row) => row.onRaised.Bind(() =>
    {
        Swell.Play(row.icon.Object, "count_up");
        Swell.Play(row.property.Object);
    });

    /// <summary>The sign that takes levels back; pale while there are none.</summary>
    public static SceneObject ResetSign()
    {
        SceneObject sign = SignButton("reset").Named("Reset").Excusing("설명/되돌릴것없음")
            .Get(out ButtonInteractable button);
        CanvasGroup look = sign.Add<CanvasGroup>();
        button.onInteractable.Bind(live => look.Alpha = live ? 1 : .35f);
        return sign;
    }

    /// <summary>Stands where a button stood that has nothing more to give.</summary>
    public static SceneObject Topped() =>
        Secondary(Words.Of("화면/버튼/최대")).Named("Max").With<Button>(b => b.Interactable = false).Hidden();
}
