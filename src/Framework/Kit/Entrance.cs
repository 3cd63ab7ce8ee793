using Engine;

namespace Brix.Kit;

/// <summary>
/// How popups and sheets come and go: a popup grows the last bit to its size, a sheet rises from below.
/// </summary>
internal sealed class Entrance
{
    private const float Small = .94f, Below = 80;

    private readonly SceneObject part;
    private readonly bool rises;
    private readonly CanvasGroup group;
    private readonly Passage passage;

    // 0 away, 1 there: who turns back half-way goes on from where it is.
    private float stands;

    /// <param name="whole">What is switched on and off.</param>
    /// <param name="part">What moves in it; it must fill its place when it <paramref name="rises"/>.</param>
    public Entrance(SceneObject whole, SceneObject part, bool rises)
    {
        this.part = part;
        this.rises = rises;
        group = part.Add<CanvasGroup>();
        passage = whole.Add<Passage>();
    }

    /// <param name="beside">Shows along how far it is seen, from 0 to 1.</param>
    public void Come(Action<float>? beside = null)
    {
        group.Leaving = false;
        float from = stands;
        passage.Play(rises ? Look.Motion.SheetIn : Look.Motion.PopupIn, rises ? Easing.Out : Easing.Back, share =>
            Show(from + (1 - from) * share, beside));
    }

    /// <summary>From now on nothing in it can be pressed.</summary>
    public void Go(Action ended, Action<float>? beside = null)
    {
        group.Leaving = true;
        float from = stands;
        passage.Play(
            rises ? Look.Motion.SheetOut : Look.Motion.PopupOut, Easing.In,
            share => Show(from * (1 - share), beside), ended);
    }

    /// <summary>It was taken away: next time it comes from the beginning.</summary>
    public void Reset() => stands = 0;

    private void Show(float share, Action<float>? beside)
    {
        stands = MathF.Min(share, 1);
        group.Alpha = stands;
        if (rises) part.Rect!.AnchoredPosition = new(0, -Below * (1 - share));
        else part.Transform.LocalScale = new(Small + (1 - Small) * share);
        beside?.Invoke(stands);
    }
}
