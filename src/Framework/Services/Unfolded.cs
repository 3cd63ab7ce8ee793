using Engine;

namespace Brix;

/// <summary>
/// On what is open within a popup or sheet, and enabled as long as it is: going back folds that, the latest first, and
/// closes what is around it only then.
/// </summary>
public sealed class Unfolded : Component
{
    private PopupWindow? around;

    public required Action Fold { get; init; }

    protected override void OnEnabled()
    {
        around = Object.GetUp<PopupWindow>(inactive: true);
        around?.Unfolded.Add(this);
    }

    protected override void OnDisabled() => around?.Unfolded.Remove(this);
}
