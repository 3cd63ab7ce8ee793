using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>The terms of use and the privacy policy, to be read before one begins.</summary>
internal sealed class TermsView
{
    private const float TextHeight = 1200;

    private readonly Label title, text;

    public TermsView()
    {
        SceneObject popup = Popup("",
            Scroll(0, Column(0, Body("").Get(out text)).Padded(new(12, 0))).AsHighAsContent(most: TextHeight))
            .Named("TermsText");
        popup.Get(out title);
        Part = popup.Popping();
    }

    public SceneObject Part { get; }

    /// <summary>Opens the terms whose link in that text is pressed.</summary>
    public void Open(Label links)
    {
        links.Hit = true;
        links.Object.Add(new TextLinkClick
        {
            textinfo = links,
            viewObj = Part,
            viewTitle = title,
            viewDescription = text,
            UseTerms = DataReference.Parse("LocalString/이용약관"),
            privacy = DataReference.Parse("LocalString/개인정보"),
        });
    }
}
