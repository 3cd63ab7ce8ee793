using Engine;

namespace Brix.UI;

/// <summary>The farm turns materials into more moves a day on the gem board.</summary>
public sealed class FiefdomFarmPopup : TimedFiefdomPopup
{
    public required Label InfoRemainTxt { get; init; }
    public required Label InfoCostTxt { get; init; }
    public required Label CountTxt { get; init; }

    /// <summary>The group around the countdown.</summary>
    public required SceneObject Timerobj { get; init; }

    public long TotalCnt => Job.Limit;
    public long DataCnt => Job.Made;

    public override void SetData(DictionaryReader FiefdomDict, DictionaryReader UserDict)
    {
        Show(new Estate(Key, FiefdomDict, UserDict).FarmRun, InfoRemainTxt, InfoCostTxt, CountTxt);
        if (Job.IsPending) Timerobj.Active = true;
    }

    public void OnClickBtn() => Advance(Estate.FarmEnd, "FiefdomFarm", "FiefdomFarmFinish");
}
