using System.Numerics;
using Engine;

namespace Brix;

/// <summary>Shows a picture by its name, and switches its effects and colours.</summary>
public sealed class SpriteSerialize : Component
{
    private HashSet<Effect>? effectHash;

    [Flags]
    public enum Option { ApplySpritePivot = 16 }

    public enum Effect { Grayscale, Shiny }

    public readonly record struct ImageEffect(Effect effect, SceneEvent<bool> onSwitch);

    public Option option { get; set; }
    public List<ImageEffect> effects { get; init; } = [];
    public List<Color> colors { get; init; } = [];

    public Image Image => field ??= Object.Get<Image>()
        ?? throw new InvalidOperationException($"{Object.Path}: a picture by name needs an Image beside it.");

    public string Sprite
    {
        get;
        set
        {
            field = value;
            Image.Sprite = SpriteAtlasLoader.GetSprite(value);
            if (Image.Sprite is not null && option.HasFlag(Option.ApplySpritePivot)) CenterSpriteOnPivotY();
        }
    } = "";

    public bool GrayscaleEnable { get => Has(Effect.Grayscale); set => AddHash(Effect.Grayscale, value); }
    public bool GrayscaleDisable { get => !GrayscaleEnable; set => GrayscaleEnable = !value; }
    public bool ShinyEnable { get => Has(Effect.Shiny); set => AddHash(Effect.Shiny, value); }
    public bool ShinyDisable { get => !ShinyEnable; set => ShinyEnable = !value; }

    /// <summary>Whether the second colour is in force.</summary>
    public bool ToggleColor01 { get => Same(Image.Color, colors[1]); set => SetColor(value ? 1 : 0); }

    public void SetColor(int index) => Image.Color = colors[index];

    /// <summary>Switches an effect; one that the picture does not have is left out.</summary>
    public void AddHash(Effect effect, bool value)
    {
        int index = effects.FindIndex(e => e.effect == effect);
        if (index < 0 || Has(effect) == value) return;
        effectHash ??= [];
        if (value) effectHash.Add(effect);
        else effectHash.Remove(effect);
        effects[index].onSwitch.Raise(value);
    }

    /// <summary>Puts the element's pivot where the picture has its own.</summary>
    public void CenterSpriteOnPivotY()
    {
        if (Image.Sprite is { } sprite) Object.Rect!.Pivot = sprite.Pivot;
    }

    internal static bool Same(Color a, Color b) =>
        Vector4.DistanceSquared(new(a.R, a.G, a.B, a.A), new(b.R, b.G, b.B, b.A)) < 1e-10f;

    private bool Has(Effect effect) => effectHash?.Contains(effect) == true;
}
