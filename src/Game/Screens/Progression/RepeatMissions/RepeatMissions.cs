namespace Brix;

/// <summary>The missions that can be completed again and again.</summary>
public sealed class RepeatMissions : CountedMissions<MissionItem>
{
    public override void OnAllAppectBtn() => Press.Send("SetAllMissionsRepeat", refresh: OnInit);

    protected override void OnEnabled() => OnInit();
}
