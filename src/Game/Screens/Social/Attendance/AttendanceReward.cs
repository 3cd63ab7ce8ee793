using Brix.Core;
using Brix.Kit;
using Brix.UI;
using Engine;

namespace Brix.Q5;

/// <summary>
/// A cycle of daily gifts. Today's is claimed once for free and once more for an advert, then it is ticked off.
/// </summary>
public sealed class AttendanceReward : Component
{
    private AttendanceRecord record;

    public enum Claim { Free, Advert, None }

    /// <summary>The hidden blueprint of a day.</summary>
    public required SceneObject Itemobj { get; init; }

    /// <summary>Stands on today while there is something to claim.</summary>
    public required SceneObject Focusobj { get; init; }
    public AttendanceItem[] _Items { get; private set; } = [];
    public required Button Btn { get; init; }
    public required WatchAds Watch { get; init; }
    public int Max { get; private set; }

    public long _Rewardcount => record.Count;
    public long _Rewardtime => record.Time;
    public long _RewardAds => record.Ads;

    /// <summary>Raised with what the button would claim now.</summary>
    public SceneEvent<Claim> onClaim { get; } = new();

    public AttendanceItem Today => _Items[record.Today(Max)];

    private static ListReader Days => Tables.Of("SideGames").List("출석");

    private Claim Next => record.IsDue ? Claim.Free : _RewardAds == 0 ? Claim.Advert : Claim.None;

    public bool IsAttendanceReward() => record.IsDue;

    public void SetAttendacneData(SceneObject row, int index, ListReader entry)
    {
        AttendanceItem day = _Items[index] = row.Get<AttendanceItem>()!;
        // While the rim stands on today, a press there claims instead of explaining.
        day.Item.tooltip = index != record.Today(Max) || Next == Claim.None;
        day.Item.Object.Get<Button>()?.Enabled = day.Item.tooltip;
        day.Initialize(index, entry.String(0, "")!, entry.Long(1));
        day.SetClear(index < record.Today(Max), tween: false);
        if (index == record.Today(Max)) day.SetData(record.IsDue, record.Ads == 0, isClick: false);
        row.Name = $"{index}";
        row.Active = true;
    }

    public void OnClick()
    {
        if (Next == Claim.Free) OnRewardItem();
        else if (Next == Claim.Advert) Watch.Watch();
    }

    public void OnRewardItem()
    {
        // An advert may end after midnight, or after the popup has gone.
        if (!Press.Send(AttendanceItem.Rule) || !Alive) return;
        Refresh();
        if (Next != Claim.None) return;
        Today.SetClear(true, true);
        LoadingIcon.Hide("광고시청");
    }

    /// <summary>Reads the record again, as a claim and a new day need it.</summary>
    public void Refresh()
    {
        record = AttendanceRecord.Read();
        for (int i = 0; i < Max; i++) SetAttendacneData(_Items[i].Object, i, Days.List(i));

        Btn.Interactable = Focusobj.Active = Next != Claim.None;
        Watch.IsFree = Next != Claim.Advert;
        if (Focusobj.Active) Focusobj.Under(Today.Object);
        onClaim.Raise(Next);
    }

    protected override void OnCreated()
    {
        _Items = Itemobj.Get<AttendanceItem>()!.InstantiateSceneObjects(Max = Days.Count);
        foreach (AttendanceItem day in _Items) day.onClaimed.Bind(Refresh);
    }

    protected override void OnEnabled() => Refresh();
}
