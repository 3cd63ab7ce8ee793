using Engine;

namespace Brix;

/// <summary>Fades what its object draws; a canvas group there fades with all below it.</summary>
public class TweenAlpha : ITween<float>
{
    public override float From { get; set; }
    public override float To { get; set; }

    /// <summary>What takes the alpha; found on the object when nothing was set.</summary>
    public Action<float>? SetAlpha { get; set; }

    public float GetAlpha() => Object.Get<CanvasGroup>() is { } group ? group.Alpha : Paint.Of(Object)?.Color.A ?? 0;

    public static Color UpdateAlpha(Color color, float alpha) => color.WithAlpha(alpha);

    protected override Action<float> Evaluate()
    {
        Action<float> setter = SetAlpha ??= Setter();
        return share => setter(From + (To - From) * share);
    }

    private Action<float> Setter()
    {
        if (Object.Get<CanvasGroup>() is { } group) return alpha => group.Alpha = alpha;
        if (Paint.Of(Object) is not { } paint) return static _ => { };
        return alpha => paint.Color = UpdateAlpha(paint.Color, alpha);
    }
}
