using Engine;

namespace Brix;

/// <summary>
/// For what is filled or put in its place only a picture after it has come up, as a page that starts then, or the sign
/// of a cursor. Until then nothing is drawn of it.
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
