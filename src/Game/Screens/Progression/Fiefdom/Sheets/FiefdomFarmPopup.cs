using Engine;

namespace Brix.UI;

/// <summary>The farm turns materials into more moves a day on the gem board.</summary>
public sealed class FiefdomFarmPopup : TimedFiefdomPopup
{
    public Label InfoRemainTxt { get; set; } = null!;
    public Label InfoCostTxt { get; set; } = null!;
    public Label CountTxt { get; set; } = null!;

    /// <summary>The group around the countdown.</summary>
    public SceneObject Timerobj { get; set; } = null!;

    public long TotalCnt => Job.Limit;
    public long DataCnt => Job.Made;

    public override void SetData(DictionaryReader FiefdomDict, DictionaryReader UserDict)
    {
        Show(new Estate(Key, FiefdomDict, UserDict).FarmRun, InfoRemainTxt, InfoCostTxt, CountTxt);
        if (Job.IsPending) Timerobj.Active = true;
    }

    public void OnClickBtn() => Advance(Estate.FarmEnd, "FiefdomFarm", "FiefdomFarmFinish");
}
