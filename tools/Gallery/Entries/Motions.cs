using Brix;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Gallery.Entries;

/// <summary>
/// How the interface moves: sheets and popups come and go, numbers count, bars fill, a red dot pops up.
/// </summary>
public sealed class Motions : IEntry
{
    private static readonly string[] Gold = ["Gallery", "골드"];

    public string Name => "motions";

    public void Build(SceneObject canvas)
    {
        Data.Root["Gallery"] = new DictionaryObject { ["골드"] = 120_000L };
        SceneObject dot = null!;
        PopupWindow popup = null!, sheet = null!;
        Panel(
            Line(Look.Space.Gap, Chip(Icon("gold", 56), Number("").Counting("Gallery/골드")), Space()),
            Bar(BarColor.Gold, .2f).Get(out BarFill bar),
            Line(Look.Space.Gap,
                Primary("받기", () => Earn(bar)).GrowX(),
                Secondary("새 소식", () => dot.Active = !dot.Active).Holding(Dot()).GrowX().Get(out SceneObject news)),
            Tabs(Tab("무기"), Tab("방패"), Tab("망토")),
            Line(Look.Space.Gap,
                Secondary("창", () => popup.Popup = true).GrowX(),
                Secondary("시트", () => sheet.Popup = !sheet.Popup).GrowX()))
        .Width(900).Pin(.5f, 0, 0, 80).Fitted(width: false).Under(canvas);
        dot = news.Find("Dot/Badge")!;

        Sheet(Tabs(Tab("성장"), Tab("강화"), Tab("스킬")), Row(Heading("공격력").GrowX(), Secondary("+1")))
            .At(Look.Layout("halfSheet")).Rising().Get(out sheet).Under(canvas);
        Popup("알림", Heading("창은 조금 작게 시작해서 커져요.").Center()).Popping().Get(out popup).Under(canvas);
    }

    private static void Earn(BarFill bar)
    {
        Table.DataSet(Data.Root, Table.DataGet(Data.Root, 0L, 0, Gold) * 3 / 2 + 777, 0, Gold);
        DataUpdateEvent.Notify(Gold);
        bar.Value = bar.Value < 1 ? bar.Value + .2f : 0;
    }
}
