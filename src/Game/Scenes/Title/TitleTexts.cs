using Engine;

namespace Brix;

/// <summary>The title's own words in the text tables.</summary>
internal static class TitleTexts
{
    public const string Folder = "String/첫화면/";

    public static SceneObject Titled(this SceneObject part, string name) => part.Saying(Folder + name);

    public static DataReference System(string name) => DataReference.Parse("String/시스템/" + name);
}
