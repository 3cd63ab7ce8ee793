namespace Engine;

/// <summary>How what is drawn joins what is there. Colours are multiplied by their alpha.</summary>
public enum Blend { Alpha, Add, Multiply, None }

/// <summary>A shader with its values. Pictures that share material and texture are drawn in one go.</summary>
public sealed class Material(Shader shader, Texture? main = null) : ShaderValues
{
    private readonly SortedSet<string> keywords = new(StringComparer.Ordinal);

    public Shader Shader { get; set; } = shader;

    /// <summary>The texture used where a picture brings none of its own.</summary>
    public Texture? Main { get; set; } = main;
    public Blend Blend { get; set; }

    /// <summary>Renderers with a lower queue are drawn first, whatever their depth.</summary>
    public int Queue { get; set; } = 3000;

    /// <summary>
    /// The switched-on keywords in order, parted by blanks: the shader has a variant for each such text.
    /// </summary>
    public string Variant { get; private set; } = "";

    /// <summary>The shared material of ordinary pictures.</summary>
    public static Material Sprite => Graphics.Sprite;

    /// <summary>
    /// The shared material of pictures that never change: the cheapest way to cover much of the screen.
    /// </summary>
    public static Material Plain => Graphics.Shared("copy");

    /// <summary>The shared material of text.</summary>
    public static Material Text => Graphics.Text;

    public void Keyword(string name, bool on)
    {
        if (on ? keywords.Add(name) : keywords.Remove(name)) Variant = string.Join(' ', keywords);
    }

    public Material Copy()
    {
        var copy = new Material(Shader, Main) { Blend = Blend, Queue = Queue, Variant = Variant };
        copy.CopyFrom(this);
        copy.keywords.UnionWith(keywords);
        return copy;
    }

    public override string ToString() => Variant.Length == 0 ? Shader.Name : $"{Shader.Name} {Variant}";
}
