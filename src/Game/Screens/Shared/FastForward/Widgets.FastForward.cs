using Brix.Kit;
using Brix.Q5;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

public static partial class Widgets
{
    internal static SceneObject FastForwardPopup()
    {
        const float RowHeight = 116;
        FastForward skip = null!;
        long minutes = FastForward.Seconds("광고가속시간") / 60;
        string shorter = Words.Of("화면/글/분줄이기", minutes);
        SceneObject part = Popup("",
            Well(
                Time("남은시간", Look.Color.TextMain, out Label now),
                Icon("next", 44, Look.Color.TextSoft),
                Time("티켓쓰면", Look.Color.Good, out Label after)).Padded(new(Look.Space.Edge)),
            Stepper(steps => skip.AddTicket(steps), out Label tickets, out Button less, out Button more),
            Small("").Center().Get(out Label owned),
            Primary(null,
                Icon("haste_ticket", 56),
                Heading("", Look.Color.TextOnGold).Saying(Labels + "티켓쓰기"))
                .Named("Ticket").Height(104)
                .Excusing(() => skip.HasFastTicket > 0 ? "설명/티켓고르기" : "설명/티켓부족")
                .Get(out Button ticket),
            Line(Look.Space.Gap,
                Secondary(null,
                    Column(0,
                        Heading(shorter).Unbroken().Center().Get(out Label offer),
                        Small(Words.Of("화면/글/분마다", minutes)).Unbroken().Center()))
                    .Named("Advert").Advertised("시간빨리감기", () => skip.UseAds()).Excusing("설명/줄이기쉼")
                    .Height(RowHeight).GrowX().Get(out Button advert),
                Secondary(null,
                    Heading("").Saying(Labels + "바로끝내기"),
                    Icon("gem", 48),
                    Heading("").Unbroken().Get(out Label price))
                    .Named("Jewel").Excusing("설명/보석부족").Height(RowHeight).GrowX().Get(out Button jewel)))
            .Named("FastForward").Saying(Labels + "시간줄이기").Popping().Get(out PopupWindow window);
        skip = part.Add(new FastForward
        {
            timeRemaining = now,
            timeFastForward = after,
            fastTicket = tickets,
            jewelUse = price,
        });
        skip.onTicket.Bind((chosen, most) =>
        {
            less.Interactable = chosen > 0;
            more.Interactable = chosen < most;
            ticket.Interactable = chosen > 0;
            owned.Text = Words.Of("화면/글/가진티켓", skip.HasFastTicket);
        });
        skip.onAdvert.Bind(wait =>
        {
            advert.Interactable = wait == 0;
            offer.Text = wait == 0 ? shorter : Words.Of("시간/x뒤", RemainText.Minutes(wait));
        });
        skip.onJewelEnough.Bind(has =>
        {
            jewel.Interactable = has;
            price.Color = has ? Look.Color.GoldText : Look.Color.Bad;
        });
        skip.onComplete.Bind(window.Close);
        skip.onUpdateZero.Bind(window.Close);
        ticket.Clicked.Bind(skip.UseTicket);
        jewel.Clicked.Bind(skip.UseJewel);
        return part;

        static SceneObject Time(string name, Color color, out Label time) =>
            Column(0,
                Small("").Saying(Labels + name).Center(),
                Display("", color).Unbroken().Center().Get(out time)).AtLeast(360).GrowX();
    }
}
