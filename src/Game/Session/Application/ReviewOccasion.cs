using Engine;

namespace Brix;

/// <summary>
/// Has the application ask for a review once: on the first stage after the first promotion.
/// </summary>
internal sealed class ReviewOccasion : Component
{
    private const string Rule = "PromotionClear";
    private const long FirstStep = 2;

    protected override void OnEnabled() => ApiGateway.Instance?.BindMethodResult(Rule, OnPromoted);

    protected override void OnDisabled() => ApiGateway.Instance?.UnbindMethodResult(Rule, OnPromoted);

    private void OnPromoted(MethodResult result)
    {
        if (Player.User.Long("승급진행") == FirstStep) Object.Get<Q5Behaviour>()!.OpenReviewOnStage();
    }
}
