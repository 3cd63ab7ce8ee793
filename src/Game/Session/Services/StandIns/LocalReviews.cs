using Brix.Kit;
using Engine;
using static Brix.StandInPanel;

namespace Brix;

/// <summary>
/// Stands in for the store's own way of asking for a review. Whatever the answer is, the game doesn't hear it.
/// </summary>
public sealed class LocalReviews : IReviewService
{
    private const string Service = "리뷰";

    public void Request(Action<ReviewError, object?> answer) => answer(ReviewError.NoError, this);

    public void Launch(object? review)
    {
        SceneObject question = Parts.Heading(Say(Service, "질문")).Heavy(false).Center();
        Ask(Service, Parts.Column(Look.Space.Gap, question, Note(Service)), () => { },
            new(Say(Service, "남기기"), () => { }), new(Say(Service, "나중에"), () => { }));
    }
}
