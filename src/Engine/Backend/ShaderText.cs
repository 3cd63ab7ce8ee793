using System.Text;
using System.Text.RegularExpressions;

namespace Engine.Backend;

/// <summary>Puts a shader's GLSL together from its files and names the file in what the compiler says.</summary>
internal sealed partial class ShaderText(string shader, string variant)
{
    private readonly string[] files = ["shaders/vertex", "shaders/common", "shaders/" + shader];

    public string Vertex => Head() + Part(0);
    public string Fragment => Head() + Part(1) + Part(2);

    /// <summary>"1:12(5): error: ..." and "0(12) : error ..." both become "sprite.glsl:12: ...".</summary>
    public string Explain(string compilerLog)
    {
        var lines = compilerLog.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(line =>
            Place().Match(line) is { Success: true } m && int.Parse(m.Groups["file"].Value) is var file && file < files.Length
                ? $"{files[file]}.glsl:{m.Groups["line"].Value}: {line[m.Length..].TrimStart(' ', ':')}"
                : line);
        return string.Join("; ", lines);
    }

    private string Head()
    {
        var head = new StringBuilder("#version 330 core\n");
        foreach (string keyword in variant.Split(' ', StringSplitOptions.RemoveEmptyEntries)) head.Append("#define ").Append(keyword).Append(" 1\n");
        return head.ToString();
    }

    private string Part(int file) => $"#line 1 {file}\n{Encoding.UTF8.GetString(Assets.Catalogue.ReadBytes(files[file]))}\n";

    [GeneratedRegex(@"^(ERROR: )?(?<file>\d+)(:(?<line>\d+)(\(\d+\))?|\((?<line>\d+)\)) ?")]
    private static partial Regex Place();
}
