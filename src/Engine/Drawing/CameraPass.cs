namespace Engine;

/// <summary>Works over a camera's picture; see <see cref="Camera.Pass"/>.</summary>
/// <param name="Order">
/// Its place among the renderers' sorting orders: those with this one or a higher are drawn afterwards, as they are.
/// </param>
public sealed record CameraPass(Action<Camera> Run, int Order = int.MaxValue);
