using System.Globalization;
using Brix.UI;
using Engine;

namespace Brix;

/// <summary>
/// The wheel that may be spun a few times a day, first for free and then for adverts, with a rest after each spin.
/// The rule draws and pays at once; the wheel is then turned onto its prize.
/// </summary>
public sealed class RoulettePopup : Component
{
    public const int Slots = 6;
    public const float SlotAngle = 360f / Slots;

    /// <summary>Nearly four turns clockwise, which bring the first slot under the pin.</summary>
    private const float FirstStop = -1410;
    private const string Rule = "Roulette", Start = "START", Halt = "STOP";
    private static readonly string[] path = ["User", "룰렛"];

    private Routine? waiting;

    public enum eRoulette { Start, Play, Ads, End }

    public required TweenRotation TweenRot { get; init; }

    /// <summary>Plays the popup's closing.</summary>
    public required PopupWindow PlayAni { get; init; }
    public required ButtonInteractable Button { get; init; }
    public required ButtonInteractable AdsButton { get; init; }
    public required ItemFixed[] Itmes { get; init; }

    /// <summary>On the free button, and on that of the advert.</summary>
    public required Label[] RemainTimeTxt { get; init; }
    public required Label[] StopsText { get; init; }

    public required Button BackBtn { get; init; }
    public required WatchAds Watchads { get; init; }
    public required BackKey BackKeyScr { get; init; }

    /// <summary>Raised with whether the day's spins are used up.</summary>
    public SceneEvent<bool> onSpent { get; } = new();

    /// <summary>Raised with true before a spin is paid, and with false when the player may know its prize.</summary>
    public SceneEvent<bool> onSuspense { get; } = new();

    public eRoulette _eRoulette { get; private set; }

    /// <summary>When it was last spun, and the seconds between two spins.</summary>
    public long _Rewardtime { get; private set; }
    public long _Interval { get; private set; }

    /// <summary>Free spins, and spins for adverts: of a whole day, and left today.</summary>
    public long _MaxTicket { get; private set; }
    public long _RemainTicket { get; private set; }
    public long _MaxAdsTicket { get; private set; }
    public long _RemainAdsTicket { get; private set; }

    internal static DictionaryReader Wheel => Tables.Of("SideGames").Dictionary("룰렛");

    public bool IsTicket() => _Rewardtime == 0 || Web.Timer.Epoch - _Rewardtime >= _Interval && _RemainTicket > 0;

    public void SetRoulette(bool isenable)
    {
        Stop(waiting);
        BackKeyScr.Enabled = true;
        // Without a spin for an advert left, the rule refuses the free ones too.
        bool spent = _RemainAdsTicket <= 0, free = spent || _RemainTicket > 0;
        Button.Object.Active = free;
        AdsButton.Object.Active = !free;
        Button.Interactable = AdsButton.Interactable = isenable && !spent;
        onSpent.Raise(spent);
        if (spent)
        {
            RemainTimeTxt[0].Text = Halt;
            return;
        }
        Say(isenable ? Start : Halt);
        if (isenable) _eRoulette = eRoulette.Start;
        else waiting = Run(RemainTime());
    }

    public void OnStopBtn()
    {
        if (_eRoulette != eRoulette.Start)
        {
            OnBlockBtn();
            return;
        }
        BackKeyScr.Enabled = false;
        onSuspense.Raise(true);
        if (Press.Send(Rule, onResult: result => Turn(INumerics.ToInt(result.Return, 0)))) return;
        onSuspense.Raise(false);
        Refresh();
    }

    public void OnAdsBtn()
    {
        if (_eRoulette == eRoulette.Start) Watchads.Watch();
        else OnBlockBtn();
    }

    /// <summary>An advert may end when the popup has gone: its spin is paid all the same.</summary>
    public void OnAdsComplete()
    {
        if (Alive) OnStopBtn();
        else if (Press.Send(Rule)) SynthesisResult.ShowAndClearAll(Rule);
    }

    /// <summary>Skips the turn, or closes when the wheel stands.</summary>
    public void OnBlockBtn()
    {
        BackKeyScr.Enabled = true;
        if (Skip()) return;
        BackBtn.Interactable = false;
        PlayAni.Close();
    }

    /// <summary>Lets a turning wheel jump to its prize; false when it stands.</summary>
    public bool Skip()
    {
        if (_eRoulette != eRoulette.Play) return false;
        TweenRot.NormalizedPosition = 1;
        return true;
    }

    /// <summary>The wheel has stopped.</summary>
    public void OnResult()
    {
        _eRoulette = eRoulette.End;
        onSuspense.Raise(false);
        Read();
        SetRoulette(false);
        SynthesisResult.ShowAndClearAll(Rule);
    }

    public IEnumerator<Wait?> RemainTime()
    {
        Label label = RemainTimeTxt[_RemainTicket >= 1 ? 0 : 1];
        for (long left, shown = 0; (left = _Rewardtime + _Interval - Web.Timer.Epoch) > 0; shown = left)
        {
            if (left != shown) label.Text = TimeSpan.FromSeconds(left).ToString(@"m\:ss", CultureInfo.InvariantCulture);
            yield return null;
        }
        SetRoulette(true);
    }

    protected override void OnCreated()
    {
        _Interval = Wheel.Long("인터벌");
        _MaxTicket = Wheel.Long("충전");
        _MaxAdsTicket = Wheel.Long("광고");
        for (int i = 0; i < Itmes.Length; i++)
        {
            ListReader prize = Wheel.List("상품").List(i);
            Itmes[i].ShowGoods(prize.String(0, "")!, prize[1]);
        }
    }

    protected override void OnEnabled()
    {
        Refresh();
        DataUpdateEvent.Add(OnRecord, path);
    }

    protected override void OnDisabled()
    {
        DataUpdateEvent.Remove(OnRecord, path);
        onSuspense.Raise(false);
    }

    // Midnight brings new spins.
    private void OnRecord(object? _)
    {
        if (_eRoulette != eRoulette.Play) Refresh();
    }

    private void Refresh()
    {
        Read();
        SetRoulette(IsTicket());
    }

    private void Read()
    {
        DictionaryReader record = Player.User.Dictionary("룰렛");
        _RemainTicket = record.Long("남은횟수");
        _RemainAdsTicket = record.Long("광고보기");
        _Rewardtime = record.Long("시간");
    }

    private void Turn(int slot)
    {
        // It starts where it stands, counted so that it always goes round more than three times.
        float stands = (TweenRot.To.Z % 360 + 360) % 360;
        TweenRot.SeValues(new(0, 0, stands), new(0, 0, slot * SlotAngle + FirstStop));
        TweenRot.PlayForward(0);
        _eRoulette = eRoulette.Play;
        Say(Halt);
    }

    private void Say(string text)
    {
        foreach (Label label in StopsText) label.Text = text;
        // Stopping takes no advert.
        Watchads.IsOffered = text == Start;
    }
}
