using System.Text;
using Engine;

namespace Brix;

/// <summary>Opens the terms behind the links of a text.</summary>
public sealed class TextLinkClick : Component, IPointerClick
{
    private const string Terms = "Terms";

    public required Label textinfo { get; init; }
    public required SceneObject viewObj { get; init; }
    public required Label viewTitle { get; init; }
    public required Label viewDescription { get; init; }

    /// <summary>Where the two titles are found.</summary>
    public DataReference privacy { get; set; }
    public DataReference UseTerms { get; set; }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (textinfo.LinkAt(pointer.Position) is not { } link) return;
        viewObj.Active = true;
        viewTitle.Text = (link == Terms ? UseTerms : privacy).Get("");
        viewDescription.Text = LoadJsonFile($"{Terms}/{link}_{SetupBehaviour.CurrentLanguage}");
    }

    /// <summary>One of the program's own texts, by its key.</summary>
    public static string LoadJsonFile(string name) =>
        Encoding.UTF8.GetString(Content.Catalogue.ReadBytes("data/" + name));
}
