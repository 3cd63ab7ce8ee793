namespace Brix;

/// <summary>Gives the reward at once and shows nothing.</summary>
public sealed class InstantAdvertising : Advertising
{
    public override bool Ready => true;

    public override void ShowReward(string id, Action<Result>? onResult)
    {
        base.ShowReward(id, onResult);
        OnResult(Result.Complete);
    }
}
