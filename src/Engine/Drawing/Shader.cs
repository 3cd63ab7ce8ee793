namespace Engine;

/// <summary>GLSL text by its name below "shaders/"; compiled when first drawn with, once per set of keywords.</summary>
public sealed class Shader
{
    private static readonly Dictionary<string, Shader> Known = [];

    private Shader(string name) => Name = name;

    public string Name { get; }

    public static Shader Find(string name)
    {
        if (!Known.TryGetValue(name, out Shader? shader)) Known.Add(name, shader = new(name));
        return shader;
    }

    internal static void Reset() => Known.Clear();
}
