namespace Brix;

/// <summary>Changes the colour of what its object draws, with or without the alpha.</summary>
public class TweenColor : ITween<Color>
{
    public override Color From { get; set; } = Color.Black;
    public override Color To { get; set; } = Color.Black;
    public bool applyAlpha { get; set; } = true;

    /// <summary>What takes the colour; found on the object when nothing was set.</summary>
    public Action<Color>? SetColor { get; set; }

    protected override Action<float> Evaluate()
    {
        Paint? found = Paint.Of(Object);
        if (SetColor is null && found is { } paint) SetColor = color => paint.Color = color;
        if (SetColor is not { } setter) return static _ => { };
        return share =>
        {
            Color color = Color.Lerp(From, To, share);
            setter(applyAlpha || found is not { } target ? color : color.WithAlpha(target.Color.A));
        };
    }
}
