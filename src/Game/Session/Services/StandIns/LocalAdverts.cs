/*
 * Plays a pretend rewarded advert in a panel of the game. Load hands out an Advert at once, and
 * its Show builds the panel around a Countdown, whose ticks move the bar and whose last tick
 * unlocks the close button and pays the reward. Both ways out, closing and the trial failure, go
 * through End, which makes later ticks count for nothing and then tells the caller.
 */
using Brix.Kit;
using Engine;
using static Brix.StandInPanel;

namespace Brix;

/// <summary>Stands in for a provider of adverts: a few seconds to wait for, and nothing to sell.</summary>
internal sealed class LocalAdverts : IAdverts
{
    private const string Service = "광고";

    private int loads, shows;

    public void Initialize(Action ready) => ready();

    public void Load(string unit, Action<IRewardedAd?> loaded)
    {
        loads++;
        loaded(new Advert(() => shows++));
    }

    public void Inspect(Action closed) =>
        Ask(
            Service, Parts.Body(string.Format(Say(Service, "상태"), loads, shows)).Center(),
            closed, new Answer(Say("닫기"), closed));

    private sealed class Advert(Action counted) : IRewardedAd
    {
        private bool isOver;

        public bool CanShow { get; private set; } = true;
        public Action? Opened { get; set; }
        public Action? Closed { get; set; }
        public Action? Failed { get; set; }

        public void Show(Action earned)
        {
            // Spent as soon as it is shown, so the next showing needs another Load.
            CanShow = false;
            counted();
            SceneObject text = Parts.Heading("").Center().Get(out Label left),
                bar = Parts.Bar(BarColor.Gold, 0).Get(out BarFill fill);
            SceneObject picture = Parts.Well(Parts.Icon("menu_summon", 220)).Aligned(.5f, .5f).Height(360);
            SceneObject content = Parts.Column(Look.Space.Gap, picture, text, bar, Note(Service));
            // The countdown's closure needs the button, but the button exists only once Ask has
            // built the panel around that countdown. It is assigned further down, and the first
            // tick must not come before that.
            Button? close = null;
            content.Add(new Countdown
            {
                Tick = (seconds, share) =>
                {
                    // After a failure chosen with, say, 3 seconds left, a late tick must not pay
                    // the reward.
                    if (isOver) return;
                    fill.Value = share;
                    left.Text = seconds > 0 ? string.Format(Say(Service, "남음"), seconds) : Say(Service, "끝");
                    if (seconds > 0) return;
                    close!.Interactable = true;
                    Swell.Play(text, "coins");
                    earned();
                },
            });
            SceneObject panel = Ask(Service, content, () => End(Closed),
                new(Say("닫기"), () => End(Closed)),
                new(Say("실패"), () => End(Failed), IsTrial: true));
            close = ButtonOf(panel, Say("닫기"));
            close.Interactable = false;
            Opened?.Invoke();
        }

        public void Destroy() => CanShow = false;

        private void End(Action? told)
        {
            isOver = true;
            told?.Invoke();
        }
    }

    /// <summary>
    /// Tells in every frame how many seconds are left and which share has passed, the last time with none left.
    /// </summary>
    private sealed class Countdown : Component
    {
        private const float Length = 5;

        private float time;

        public required Action<int, float> Tick { get; init; }

        protected override void OnFrame(float delta)
        {
            time = MathF.Min(time + Clock.UnscaledDelta, Length);
            // Min makes the end exactly Length, so the comparison holds. The last call still goes
            // out after disabling: at 4.2 seconds Tick gets 1 and .84, at the end 0 and 1.
            if (time == Length) Enabled = false;
            Tick((int)MathF.Ceiling(Length - time), time / Length);
        }
    }
}
