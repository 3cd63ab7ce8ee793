namespace Brix;

/// <summary>
/// A mission that pays again for every further goal. Its record is the amount that claims have used up.
/// </summary>
public sealed class MissionItem : CountedMission
{
    public RepeatMissions Mission => field ??= Object.GetUp<RepeatMissions>()!;

    public override void OnAppectBtn() => Press.Send("SetMissionsRepeat", id, refresh: Mission.OnInit);

    protected override bool Show(DictionaryReader row, long total, long record) =>
        ShowCount(row, total - record, row.Long("목표"));
}
