namespace Engine;

public enum ReviewError { NoError, Unavailable, Failed }

/// <summary>The store's own way of asking for a review inside the game.</summary>
public interface IReviewService
{
    /// <summary>
    /// Asks the store whether the player may be asked. The answer may come later, with what <see cref="Launch"/> needs.
    /// </summary>
    void Request(Action<ReviewError, object?> answer);

    void Launch(object? review);
}
