using Brix.Server;
using Engine;

namespace Brix.UI;

public sealed partial class AdsBuffPopup
{
    /// <summary>The row of one buff: its advert while it is off, its countdown while it is on.</summary>
    public sealed class AdsBuff
    {
        private long shown;

        /// <summary>The name of its <see cref="Buffs.Type"/>.</summary>
        public required string key { get; init; }
        public required Button AdsBtn { get; init; }
        public required WatchAds Ads { get; init; }
        public required Label TimeText { get; init; }

        /// <summary>The right to have this buff once without an advert.</summary>
        public required BlackboardNet.UserMask Mask { get; init; }

        /// <summary>Whether the buff is on.</summary>
        public SceneEvent<bool> onRunning { get; } = new();

        /// <summary>When the buff ends.</summary>
        public long Userdata { get; private set; }

        /// <summary>The seconds that one advert adds.</summary>
        public long Tabledata { get; private set; }

        /// <summary>The countdown runs.</summary>
        public bool isEnable { get; private set; }

        public void SetData()
        {
            EndCountdown();
            Userdata = AdvertBuffs.End(key);
            Tabledata = Tables.Of("Buffs").Dictionary(key).Long("시간");
            Ads.IsFree = Player.HasMask(Mask);
            AdsBtn.Object.Active = !Options.광고제거;
            if (Options.광고제거)
            {
                TimeText.Text = Words.Of("모험/늘켜짐");
                onRunning.Raise(true);
                return;
            }

            isEnable = Userdata > Web.Timer.Epoch;
            AdsBtn.Interactable = !isEnable;
            onRunning.Raise(isEnable);
            if (!isEnable) return;
            shown = -1;
            BehaviourManager.AddEvent(BehaviourManager.Mode.Frame, CountDown);
            CountDown(0);
        }

        public void EndCountdown()
        {
            if (!isEnable) return;
            isEnable = false;
            AdsBtn.Interactable = true;
            BehaviourManager.RemoveEvent(BehaviourManager.Mode.Frame, CountDown);
        }

        private void CountDown(float delta)
        {
            long left = Math.Max(0, Userdata - Web.Timer.Epoch);
            if (left == shown) return;
            TimeText.Text = RemainText.Minutes(shown = left);
            if (left > 0) return;
            EndCountdown();
            onRunning.Raise(false);
        }
    }
}
