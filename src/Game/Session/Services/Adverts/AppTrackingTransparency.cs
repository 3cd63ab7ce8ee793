using Engine;

namespace Brix;

/// <summary>
/// Asks whether the player may be followed across programs, on platforms that have such a question. This one hasn't.
/// </summary>
public sealed class AppTrackingTransparency : Component
{
    /// <summary>The question has been asked.</summary>
    public SceneEvent sentTrackingAuthorizationRequest { get; } = new();
}
