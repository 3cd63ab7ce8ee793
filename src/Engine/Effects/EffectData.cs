using System.Numerics;
using System.Text.Json;
using Brix;

namespace Engine;

/// <summary>
/// One effect as the look describes it: frames side by side in one picture, and the point of them
/// that lies on the target.
/// </summary>
public sealed record EffectData(string Name, Sprite Strip, Vector2 Size, Vector2 Anchor)
{
    /// <summary>How much of its height is left of what lies on the ground.</summary>
    public const float SeenFromAbove = .6f;

    public int Frames { get; init; } = 1;

    /// <summary>Seconds for all frames.</summary>
    public float Time { get; init; }
    public bool Loop { get; init; }

    /// <summary>The frames are different things: choose one, don't animate.</summary>
    public bool Pick { get; init; }

    /// <summary>Its colours are added to what lies below.</summary>
    public bool Adds { get; init; }

    /// <summary>Seen from above: it lies on the ground and is drawn less high.</summary>
    public bool Flat { get; init; }

    public int FrameAt(float time)
    {
        if (Pick || Frames == 1 || Time <= 0) return 0;
        int frame = (int)(time / Time * Frames);
        return Loop ? frame % Frames : Math.Min(frame, Frames - 1);
    }

    /// <summary>Draws a frame with its anchor on the point. The list's matrix leads from px, y up.</summary>
    /// <param name="adding">How far an effect that adds its colours does so; with less it covers like mist.</param>
    public void Draw(DrawList list, Vector2 at, int frame, float scale = 1,
        Color? color = null, Material? material = null, float adding = 1, uint flash = 0)
    {
        // Frames of a strip touch: a px less on either side keeps the neighbour's edge out.
        float edge = Frames > 1 ? 1 : 0, perPixel = Strip.Uv.Width / (Size.X * Frames),
            height = Size.Y * (Flat ? SeenFromAbove : 1);
        Vector2 corner = at + new Vector2(edge - Anchor.X, height * (Anchor.Y / Size.Y - 1)) * scale,
            size = new Vector2(Size.X - edge * 2, height) * scale;
        Rect uv = Strip.Uv with
        {
            X = Strip.Uv.X + (Size.X * frame + edge) * perPixel,
            Width = (Size.X - edge * 2) * perPixel,
        };
        list.Quad(material ?? Material.Sprite, Strip.Texture, new(corner, size), uv,
            color ?? Color.White, flash, Adds ? VertexEffect.Pack(b: adding) : 0);
    }
}

/// <summary>The effects by name.</summary>
public static class EffectLibrary
{
    private static Dictionary<string, EffectData>? effects;

    public static IEnumerable<string> Names => (effects ??= Read()).Keys;

    public static EffectData Find(string name) => (effects ??= Read()).TryGetValue(name, out EffectData? effect)
        ? effect
        : effects[name] = new(name, Content.Sprite("look/effects/" + name), new(32), new(16));

    internal static void Reset() => effects = null;

    private static Dictionary<string, EffectData> Read() =>
        Content.Catalogue.Read("look/effects/effects", json =>
            json.EnumerateObject().ToDictionary(e => e.Name, e => Effect(e.Name, e.Value))) ?? [];

    private static EffectData Effect(string name, JsonElement json) =>
        new(name, Content.Sprite("look/effects/" + name),
            json.GetProperty("size").Point(), json.GetProperty("anchor").Point())
        {
            Frames = (int)json.Number("frames", 1),
            Time = json.Number("time"),
            Loop = json.Flag("loop"),
            Pick = json.Flag("pick"),
            Adds = json.Text("blend") == "add",
            Flat = json.Flag("flat"),
        };
}
