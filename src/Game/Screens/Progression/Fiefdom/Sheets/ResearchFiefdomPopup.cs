using Engine;

namespace Brix.UI;

/// <summary>The training hall turns goods into a reward, a few times a day.</summary>
public sealed class ResearchFiefdomPopup : TimedFiefdomPopup
{
    public required Label TimeRequiredTxt { get; init; }
    public required Label CostTxt { get; init; }
    public required Label RemainCountTxt { get; init; }

    /// <summary>What a training brings.</summary>
    public required ItemFixed Items { get; init; }

    public long TableCount => Job.Limit;
    public long UserCount => Job.Made;

    public override void SetData(DictionaryReader FiefdomDict, DictionaryReader UserDict)
    {
        Cost.Of(FiefdomDict.List("기능").Dictionary((int)Grade).List("보상")).ShowIn(Items);
        Show(new Estate(Key, FiefdomDict, UserDict).Training, TimeRequiredTxt, CostTxt, RemainCountTxt);
    }

    public override void Work() => OnTrainingBtn();

    public void OnTrainingBtn() => Advance(Estate.TrainingEnd, "FiefdomTraining", "FiefdomTrainingFinish");
}
