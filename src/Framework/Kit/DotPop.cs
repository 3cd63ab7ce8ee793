using System.Numerics;
using Engine;

namespace Brix.Kit;

/// <summary>
/// A red dot pops up once when there is something new. It does not when it comes back together with what it sits on.
/// </summary>
internal sealed class DotPop : Component
{
    private Passage passage = null!;
    private bool wentWithParent;

    protected override void OnCreated() => passage = Object.Add<Passage>();

    protected override void OnEnabled()
    {
        if (!wentWithParent) passage.Play(Look.Motion.DotPop, Easing.Back, share => Transform.LocalScale = new(share));
    }

    protected override void OnDisabled()
    {
        wentWithParent = Object.Active;
        Transform.LocalScale = Vector3.One;
    }
}
