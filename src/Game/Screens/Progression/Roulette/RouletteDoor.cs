using Brix.Kit;
using Brix.UI;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>
/// The roulette as it looks: the wheel under its pin, and one button that spins it or tells the wait.
/// </summary>
internal sealed class RouletteDoor() : Door("Roulette", DoorKind.Popup)
{
    /// <summary>The dot of the guide's mission to spin.</summary>
    public const string GuideDot = "Guide/User/룰렛/시간";

    private const float WheelSize = 800, PrizeRadius = 214, PinSize = 144, TurnSeconds = 3.6f;

    public override bool Kept => false;

    public override string[] Dots => ["Menu/Roulette"];

    public override SceneObject Build()
    {
        RoulettePopup roulette = null!;
        SceneObject[] prizes = [.. Enumerable.Range(0, RoulettePopup.Slots).Select(Prize)];
        SceneObject popup = Popup(Words.Of("화면/메뉴/룰렛"),
            Layers(
                Icon("look/effects/glow", WheelSize * 1.2f).Tint(Look.Color.Gold.WithAlpha(.6f)).Pin(.5f, .5f, 0, 24),
                Icon("look/ui/wheel", WheelSize).Named("Wheel").Holding(prizes)
                    .Pin(.5f, .5f, 0, 24).Get(out SceneObject wheel),
                Icon("look/ui/wheel_pin", PinSize).Named("Pin").Pin(.5f, 0, 0, PinSize / 6).Get(out SceneObject pin))
                .Height(WheelSize + 64),
            Body("", Look.Color.TextSoft).Center().Get(out Label note),
            Column(0,
                Spin(out Label freeText, out Label freeWait).Named("Spin").Get(out ButtonInteractable free),
                Spin(out Label paidText, out Label paidWait).Named("AdSpin").Get(out ButtonInteractable paid)
                    .Advertised("룰렛", () => roulette.OnAdsComplete(), pressed: false).Get(out WatchAds advert))
                .Padded(new(96, 0)))
            .Popping(back: () => roulette.OnBlockBtn()).Get(out PopupWindow window).Get(out BackKey back);

        // It swings about its head.
        pin.Rect!.Pivot = new(.5f, .66f);
        wheel.Add(new RouletteWheel { Prizes = prizes, Pin = pin });
        TweenRotation turn = wheel.Add(new TweenRotation { _animation = new(new(0, 0, 0, 3), new(1, 1)) });
        turn.Enabled = false;
        turn.update = BehaviourManager.Mode.UnscaledTime;
        turn.duration = TurnSeconds;
        roulette = popup.Add(new RoulettePopup
        {
            TweenRot = turn,
            PlayAni = window,
            Button = free,
            AdsButton = paid,
            Watchads = advert,
            StopsText = [freeText, paidText],
            RemainTimeTxt = [freeWait, paidWait],
            BackKeyScr = back,
            BackBtn = back.Object.Get<Button>()!,
            Itmes = [.. prizes.Select(prize => prize.Get<ItemFixed>()!)],
        });
        free.Clicked.Bind(roulette.OnStopBtn);
        paid.Clicked.Bind(roulette.OnAdsBtn);
        turn.GetEvent(ITween.When.LastPosition).Bind(roulette.OnResult);
        roulette.onSuspense.Bind(held => MainScreen.Instance?.HoldGoods(held));
        window.onClose.Bind(() => roulette.Skip());
        roulette.onSpent.Bind(spent =>
            note.Text = spent ? Words.Of("룰렛/내일") : Words.Of("룰렛/쉼", roulette._Interval / 60));
        return popup;
    }

    private static SceneObject Prize(int slot)
    {
        (float sin, float cos) = MathF.SinCos(float.DegreesToRadians((slot + .5f) * RoulettePopup.SlotAngle));
        return Layers(
            Icon("gold", 108).Pin(.5f, 0).Get(out Image icon),
            Number("", Look.Color.Ink).Center().AlongBottom(0, 52).Get(out Label count))
            .Size(160).Pin(.5f, .5f, sin * PrizeRadius, -cos * PrizeRadius)
            .With<ItemFixed>(item =>
            {
                item.tooltip = false;
                item.icon = icon;
                item.text = count;
            });
    }

    /// <summary>While it is off, the wait takes the place of its text.</summary>
    private static SceneObject Spin(out Label text, out Label wait)
    {
        SceneObject part = Primary(null,
            Number("", Look.Color.TextOnGold).Get(out SceneObject word).Get(out text),
            Number("", Look.Color.TextOff).Hidden().Get(out wait))
            .Height(120).Get(out ButtonInteractable button);
        button.disableObject = wait.Object;
        button.onInteractable.Bind(live => word.Active = live);
        return part.Dotted("Menu/Roulette", GuideDot).TakenByEnter();
    }
}
