using Engine;

namespace Brix;

/// <summary>
/// Has the application ask for a review once: after the first promotion, when its reward has been seen.
/// </summary>
internal sealed class ReviewOccasion : Component
{
    private const string Rule = "PromotionClear";
    private const long FirstStep = 2;

    protected override void OnEnabled() => ApiGateway.Instance?.BindMethodResult(Rule, OnPromoted);

    protected override void OnDisabled() => ApiGateway.Instance?.UnbindMethodResult(Rule, OnPromoted);

    private void OnPromoted(MethodResult result)
    {
        if (Player.User.Long("승급진행") != FirstStep) return;
        Arrivals.Add(Object.Get<Q5Behaviour>()!.OpenReviewOnStage, () => StandInPanel.IsOpen);
    }
}
