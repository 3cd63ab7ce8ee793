using Engine;

namespace Brix;

/// <summary>
/// A page is filled when it starts, a picture later than the press that has opened it. Until then nothing is drawn of it.
/// </summary>
internal sealed class Unwritten : Component
{
    private CanvasGroup group = null!;

    protected override void OnCreated() => (group = Object.Add<CanvasGroup>()).Alpha = 0;

    protected override void OnLateFrame(float delta)
    {
        group.Destroy();
        Destroy();
    }
}
