namespace Brix.Q5;

/// <summary>The achievements. Every claim refreshes them all.</summary>
public sealed class AchieveMissions : CountedMissions<AchieveMissionsItems>
{
    private static readonly string[] claims = ["User", "미션", "업적"];

    public void OnData(object? _) => OnInit();

    public override void OnAllAppectBtn() => Press.Send("SetAllMissionsAchieve");

    protected override void OnEnabled()
    {
        OnInit();
        DataUpdateEvent.Add(OnData, claims);
    }

    protected override void OnDisabled() => DataUpdateEvent.Remove(OnData, claims);
}
