using Brix.Server;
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

    private static long Moves => BlackboardNet.BoardMoves(Tables.Of("Match3"), Player.User.Dictionary("매치3"));

    public override void SetData(DictionaryReader FiefdomDict, DictionaryReader UserDict)
    {
        var farm = new Estate(Key, FiefdomDict, UserDict);
        Show(farm.FarmRun, InfoRemainTxt, InfoCostTxt, CountTxt);
        if (Job.IsPending) Timerobj.Active = true;
        else if (Job.IsUsedUp && farm.IsOfHighestGrade) BtnTxt.Text = "MAX";
    }

    public override void Work() => OnClickBtn();

    public void OnClickBtn()
    {
        long before = Moves;
        Advance(Estate.FarmEnd, "FiefdomFarm", "FiefdomFarmFinish");
        // They come over the day, and nothing else tells of them.
        if (Moves > before) Toast.Show(Words.Of("영지/수확", Moves));
    }
}
