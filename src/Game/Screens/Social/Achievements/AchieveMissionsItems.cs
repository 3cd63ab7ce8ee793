using Engine;

namespace Brix.Q5;

/// <summary>
/// An achievement: a ladder of goals. Its record is the number of steps claimed; a finished one stands last.
/// </summary>
public sealed class AchieveMissionsItems : CountedMission
{
    public required SceneObject FinishObj { get; init; }
    public AchieveMissions Missions => field ??= Object.GetUp<AchieveMissions>()!;

    public override void OnAppectBtn() => Press.Send("SetMissionsAchieve", id, refresh: () => UpdateCheck(null));

    protected override bool Show(DictionaryReader row, long total, long record)
    {
        ListReader goals = row.List("목표");
        bool finished = record >= goals.Count;
        FinishObj.Active = finished;
        Btn.Object.Active = !finished;
        if (!finished) return ShowCount(row, total, goals.Long((int)record));

        MissionProgress.Value = 1;
        MissionTxt.Text = Words.Of("키워드/완료");
        Retire();
        Object.SiblingIndex = int.MaxValue;
        return false;
    }
}
