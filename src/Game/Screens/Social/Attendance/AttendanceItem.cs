using Brix.UI;
using Engine;

namespace Brix.Q5;

/// <summary>One day of the attendance. Today's can claim the reward by itself.</summary>
public sealed class AttendanceItem : Component
{
    public const string Rule = "Attendance", AdvertID = "출석";

    private AttendanceRecord record;

    public required ItemFixed Item { get; init; }
    public required SceneObject Clearobj { get; init; }
    public required TweenScale ClearTween { get; init; }

    /// <summary>A day may have an advert button and a marker of its own.</summary>
    public WatchAds? Watchads { get; set; }
    public SceneObject? Focusobj { get; set; }

    public SceneEvent onClaimed { get; } = new();

    public int Index { get; private set; }

    public long _Rewardcount => record.Count;
    public long _Rewardtime => record.Time;
    public long _RewardAds => record.Ads;

    public void Initialize(int index, string item, long count)
    {
        Index = index;
        Item.ShowGoods(item, count);
        Item.SetGrade(Words.Day(index));
        record = AttendanceRecord.Read();
    }

    /// <param name="isReward">The free claim is due.</param>
    /// <param name="RewardAds">The claim for an advert is still open.</param>
    public void SetData(bool isReward, bool RewardAds, bool isClick)
    {
        Watchads?.IsFree = isReward || !RewardAds;
        if (!isReward) Clearobj.Active = !RewardAds;
    }

    public void SetClear(bool value, bool tween)
    {
        Clearobj.Active = value;
        if (!tween) return;
        Watchads?.IsFree = true;
        ClearTween.PlayForward(0);
    }

    public bool IsAttendanceReward() => record.IsDue;

    public void OnClick()
    {
        if (IsAttendanceReward()) ResultReward();
        else if (record.Ads <= 0) Watch();
    }

    public void Watch()
    {
        if (Options.광고제거) ResultReward();
        else Advertising.Instance?.ShowReward(AdvertID, OnAdvert);
    }

    public void ResultReward() => Press.Send(Rule, onResult: _ =>
    {
        // An advert may end after the popup has gone.
        if (!Alive) return;
        record = AttendanceRecord.Read();
        if (record.Ads <= 0) Watchads?.IsFree = false;
        else
        {
            SetClear(true, true);
            Focusobj?.Active = false;
        }
        onClaimed.Raise();
    });

    private void OnAdvert(Advertising.Result result)
    {
        if (result == Advertising.Result.Complete) ResultReward();
    }
}
