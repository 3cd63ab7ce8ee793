using Brix.Kit;
using Brix.Server;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.UI;

/// <summary>The buffs as they look: the operators' banner, and a row with an advert or a countdown for each.</summary>
internal sealed class BuffsDoor() : Door("Buffs", DoorKind.Popup)
{
    internal const string Guided = "Guide/User/Temp/4종버프";

    private const float StripHeight = 280, RowHeight = 164, ActionWidth = 280;

    /// <summary>By <see cref="Buffs.Type"/>.</summary>
    internal static readonly (Buffs.Type Type, string Icon, BlackboardNet.UserMask Free)[] kinds =
    [
        (Buffs.Type.골드, "gold", BlackboardNet.UserMask.광고_제거_골드),
        (Buffs.Type.경험치, "exp", BlackboardNet.UserMask.광고_제거_경험치),
        (Buffs.Type.공격력, "stat_attack", BlackboardNet.UserMask.광고_제거_공격력),
        (Buffs.Type.생명력, "stat_health", BlackboardNet.UserMask.광고_제거_생명력),
    ];

    public override SceneObject Build()
    {
        SceneObject popup = Popup(Words.Of("화면/메뉴/버프"),
            Widgets.Scenery("mine", ("hero_sleepy", "lampspirit"), StripHeight,
                Title(Words.Of("모험/버프머리")), Words.Of("모험/버프안내")),
            Panel(
                Line(Look.Space.Gap,
                    Icon("menu_buff", 64),
                    Heading(Words.Of("모험/운영자버프")).GrowX(),
                    Heading("", Look.Color.Good).Unbroken().Named("시간")).Named("타이틀"),
                Body("", Look.Color.GoldText).Named("효과")).Named("Operator").Get(out SceneObject banner));

        AdsBuffPopup buffs = popup.Add(new AdsBuffPopup { adminBuff = banner });
        foreach ((Buffs.Type type, string icon, BlackboardNet.UserMask free) in kinds)
            popup.Holding(BuffRow(buffs, type, icon, free));
        return popup;
    }

    private static SceneObject BuffRow(AdsBuffPopup buffs, Buffs.Type type, string icon, BlackboardNet.UserMask free)
    {
        // A share of what he has without any bonus is less than the same share of what he has. Experience has no other.
        string lasting = type == Buffs.Type.경험치 ? "모험/버프시간" : "모험/버프합산";
        string name = type.ToString(), bonus = $"+{MiniMath.ToPercentString(Buffs.Bonus(type), 0)}";
        SceneObject row = Row(
            Well(Icon(icon)).Padded(default).Aligned(.5f, .5f).Size(RowHeight - 2 * Look.Space.RowPad),
            Column(4,
                Heading($"{Words.Of("모험/버프이름/" + name)} {bonus.Colored(Look.Color.GoldText)}"),
                Body("", Look.Color.TextSoft).Get(out Label duration)).GrowX(),
            Line(0,
                Secondary(Words.Of("모험/켜기")).Named("Watch").Dotted(Guided).Width(ActionWidth).Get(out Button watch))
                .Get(out SceneObject offer),
            Well(
                Icon("check", 40, Look.Color.Good),
                Heading("", Look.Color.Good).Unbroken().Get(out Label time))
                .Aligned(.5f, .5f).Size(ActionWidth, 96).Get(out SceneObject running))
            .Named(name).Height(RowHeight);

        watch.Object.Advertised(name, () => buffs.SetAdsOpen(row)).Get(out WatchAds advert);
        var buff = new AdsBuffPopup.AdsBuff { key = name, AdsBtn = watch, Ads = advert, TimeText = time, Mask = free };
        buffs.Buff.Add(buff);
        buff.onRunning.Bind(on =>
        {
            running.Active = on;
            offer.Active = !on;
            duration.Text = Options.광고제거 ? Words.Of("모험/광고없이") : Words.Of(lasting, buff.Tabledata / 60);
        });
        return row;
    }
}
