using System.Text;
using System.Text.RegularExpressions;

namespace Engine.Backend;

/// <summary>Puts a shader's GLSL together from its files and names the file in what the compiler says.</summary>
internal sealed partial class ShaderText(string shader, string variant)
{
    /// <summary>
    /// Lines are counted from a different thousand in each file: not every driver tells files apart by their number.
    /// </summary>
    private const int Apart = 10000;

    private readonly string[] files = ["shaders/vertex", "shaders/common", "shaders/" + shader];

    public string Vertex => Head() + Part(0);
    public string Fragment => Head() + Part(1) + Part(2);

    /// <summary>
    /// "0:20012(5): error: ..." and "0(20012) : error ..." both become "shaders/sprite.glsl:12: ...".
    /// </summary>
    public string Explain(string compilerLog)
    {
        var lines = compilerLog.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(line =>
                Place().Match(line) is { Success: true } m
                && int.TryParse(m.Groups["line"].Value, out int at) && at / Apart < files.Length
                    ? $"{files[at / Apart]}.glsl:{at % Apart}: {line[m.Length..].TrimStart(' ', ':')}"
                    : line);
        return string.Join("; ", lines);
    }

    private string Head()
    {
        var head = new StringBuilder("#version 330 core\n");
        foreach (string keyword in variant.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            head.Append("#define ").Append(keyword).Append(" 1\n");
        return head.ToString();
    }

    private string Part(int file) =>
        $"#line {file * Apart + 1}\n{Encoding.UTF8.GetString(Content.Catalogue.ReadBytes(files[file]))}\n";

    [GeneratedRegex(@"^(ERROR: )?\d+(:(?<line>\d+)(\(\d+\))?|\((?<line>\d+)\)) ?")]
    private static partial Regex Place();
}
