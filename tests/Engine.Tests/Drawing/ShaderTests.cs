using System.Text;
using System.Text.RegularExpressions;
using Brix;

namespace Engine.Tests.Drawing;

public partial class ShaderTests : PictureTest
{
    private const string Folder = "shaders/";

    [FactWith(Need.OpenGl)]
    public void Every_shader_compiles_with_each_of_its_keywords_and_with_all()
    {
        string[] shaders = [.. Content.Catalogue.Keys.Where(k => k.StartsWith(Folder, StringComparison.Ordinal))
            .Select(k => k[Folder.Length..]).Except(["vertex", "common"])];
        Assert.Contains("Hidden/OnePassPostProcess", shaders);
        // A shader that doesn't compile is logged, and the log must be empty at the end.
        Draw(list =>
        {
            foreach (string shader in shaders)
            {
                string text = Encoding.UTF8.GetString(Content.Catalogue.ReadBytes(Folder + shader));
                string[] keywords = [.. Keyword().Matches(text).Select(m => m.Groups[1].Value).Distinct()];
                foreach (string[] on in (IEnumerable<string[]>)[[], .. keywords.Select(k => new[] { k }), keywords])
                {
                    Material material = new(Shader.Find(shader));
                    foreach (string keyword in on) material.Keyword(keyword, true);
                    list.Quad(material, null, new(0, 0, 1, 1), null, Color.White);
                }
            }
        });
    }

    [GeneratedRegex(@"#ifdef (\w+)")]
    private static partial Regex Keyword();
}
