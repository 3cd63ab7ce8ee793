using Engine;

namespace Brix.IdleGame;

/// <summary>
/// What the running effects do to one figure. It all travels in the vertices, so figures go on sharing a batch.
/// </summary>
public sealed class EffectMaterial
{
    private readonly Dictionary<int, float> alphas = [];

    /// <summary>How far the figure has gone over to the colour of its flash.</summary>
    public float EffectMatcap { get; set; }

    /// <summary>0 whole, 1 gone.</summary>
    public float EffectDissolve { get; set; }

    /// <summary>A tint that lasts, as frost; its alpha is its strength.</summary>
    public Color? Matcap { get; set; }

    /// <summary>Whether the tint lies over the figure as light, rather than multiplying its colours.</summary>
    public bool MatcapAdd { get; set; }

    /// <summary>The alphas of all colour properties multiply.</summary>
    public void SetAlpha(int colorPropertyID, float alpha) => alphas[colorPropertyID] = alpha;

    internal void Apply(Puppet puppet, Color flash)
    {
        float alpha = 1;
        foreach (float part in alphas.Values) alpha *= part;
        Color tint = Matcap ?? Color.Clear, light = MatcapAdd ? tint : flash.WithAlpha(0);
        puppet.Color = (MatcapAdd ? Color.White : Color.Lerp(Color.White, tint, tint.A)).WithAlpha(alpha);
        puppet.Flash = Color.Lerp(light, flash, Math.Clamp(EffectMatcap, 0, 1));
        puppet.Dissolve = EffectDissolve;
    }
}
