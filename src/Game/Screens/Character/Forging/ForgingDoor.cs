using Brix.Kit;
using Brix.UI;
using Engine;
using static Brix.Kit.Parts;
using static Brix.Widgets;

namespace Brix;

/// <summary>The forge as it looks: the item, the copies that go into it, and its abilities.</summary>
internal sealed class ForgingDoor() : Door("Forging", DoorKind.Popup)
{
    private const int Abilities = 3;
    private const float ItemSize = 220, PlaceWidth = 340;

    public override SceneObject Build()
    {
        SceneObject[] rows =
        [
            .. Enumerable.Range(0, Abilities).Select(_ => Row(
                Icon("star", 56), Heading("").GrowX(), Body("", Look.Color.TextSoft).Unbroken().Named("Offer"))),
        ];
        SceneObject popup = Popup(Words.Of("화면/버튼/재련"),
            Text("", TextKind.Number).Center().Get(out Label name),
            Well(
                Place(
                    InventoryCell(size: ItemSize).Get(out InventoryItem item),
                    Counted("장비/재련단계", out Label level)
                        .Holding(TagGold(Words.Of("화면/버튼/최대")).Get(out SceneObject highest))),
                Icon("plus", 64, Look.Color.TextSoft),
                Place(
                    InventoryCell().Get(out InventoryItem material).Get(out ItemCell copies),
                    Counted("화면/글/같은장비", out Label needed))).Aligned(.5f, .5f).Padded(new(Look.Space.Edge)),
            Column(Look.Space.Tight, [.. rows, Small(Words.Of("장비/재련안내")).Center()]),
            Primary(Words.Of("화면/버튼/재련")).Named("Forge").Height(112).Get(out Button forge));

        ForgingPopup forging = popup.Add(new ForgingPopup
        {
            Item = item,
            ConsumptionItem = material,
            Btn = forge,
            MaxObj = highest,
            NameTxt = name,
            LevelTxt = level,
            CountTxt = copies.CountText,
            NumberNeededTxt = needed,
            AbilitiesObjs = rows,
            RetentionEffectsText = [.. rows.Select(row => row.GetBelow<Label>(inactive: true)!)],
            Offers = [.. rows.Select(row => row.Find("Offer")!.Get<Label>()!)],
        });
        forge.Clicked.Bind(forging.OnForgingBtn);
        forge.Object.Excusing(() => highest.Active ? "장비/재련끝" : "장비/재료부족");
        forging.onForged.Bind(() => Swell.Play(item.Object, "enhance_success"));
        forging.onForged.Bind(() => Sparkles.Play(item.Object));
        return popup;
    }

    public override void OpenSample()
    {
        Doors.Open("Equipment");
        Doors.Open(Name);
    }

    private static SceneObject Place(SceneObject cell, SceneObject caption) =>
        Column(Look.Space.Edge,
            Line(0, cell).Aligned(.5f, .5f).Height(ItemSize),
            caption).Width(PlaceWidth);

    private static SceneObject Counted(string what, out Label number) =>
        Line(12,
            Small(Words.Of(what)).Unbroken(),
            Number("", Look.Color.GoldText).Get(out number)).Aligned(.5f, .5f);
}
