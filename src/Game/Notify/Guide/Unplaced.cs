using Engine;

namespace Brix;

/// <summary>
/// A cursor is put in its place when the frame ends, and its sign in the next one. Until then nothing is drawn of it.
/// </summary>
internal sealed class Unplaced : Component
{
    private CanvasGroup group = null!;

    protected override void OnCreated() => (group = Object.Add<CanvasGroup>()).Alpha = 0;

    protected override void OnLateFrame(float delta)
    {
        group.Destroy();
        Destroy();
    }
}
