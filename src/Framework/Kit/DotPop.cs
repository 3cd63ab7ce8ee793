using System.Numerics;
using Engine;

namespace Brix.Kit;

public enum DotState { Off, Quiet, Bright }

/// <summary>
/// A bright dot pops up once, when it lights. It does not when it comes back together with what it sits on.
/// </summary>
public sealed class DotPop : Component
{
    private const float QuietSize = .45f;

    private Passage passage = null!;
    private Image picture = null!;
    private DotState state = DotState.Bright;
    private bool wentWithParent;

    /// <summary>Shows a state at once, or when the dot comes to be seen. Only a bright one can pop up.</summary>
    public void Come(DotState state, bool pops)
    {
        this.state = state;
        if (!EnabledInHierarchy) return;
        Paint();
        float size = SizeOf(state);
        if (pops && state == DotState.Bright) Play(Easing.Back, 0, size);
        else Play(Easing.Linear, size, size);
    }

    /// <summary>Leads from the state that it shows to another.</summary>
    public void Turn(DotState next)
    {
        if (next == state) return;
        float from = SizeOf(state);
        state = next;
        Paint();
        Play(next == DotState.Bright ? Easing.Back : Easing.Out, from, SizeOf(next));
    }

    protected override void OnCreated()
    {
        passage = Object.Add<Passage>();
        picture = Object.Get<Image>()!;
    }

    protected override void OnEnabled() => Come(state, pops: !wentWithParent);

    protected override void OnDisabled()
    {
        wentWithParent = Object.Active;
        Transform.LocalScale = Vector3.One;
    }

    private static float SizeOf(DotState state) => state switch
    {
        DotState.Off => 0,
        DotState.Quiet => QuietSize,
        _ => 1,
    };

    private void Paint() =>
        picture.Paint = state == DotState.Quiet ? Look.Color.TextSoft.WithAlpha(.5f) : default;

    private void Play(Easing easing, float from, float to) =>
        passage.Play(Look.Motion.DotPop, easing, share => Transform.LocalScale = new(float.Lerp(from, to, share)));
}
