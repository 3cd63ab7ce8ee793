using Brix.Kit;
using Brix.Q5;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>
/// The server's notices as they are paged through: a picture, its place among the others, and the
/// wish not to see them today.
/// </summary>
internal sealed class NoticesView
{
    private const float PictureWidth = 735, PictureHeight = 980, LanternSize = 220;

    public NoticesView()
    {
        SceneObject popup = Popup("",
            Line(0, Picture(out RawImage shown).Get(out Button picture)).Aligned(.5f, .5f),
            Title("", Look.Color.Gold).Plain().Center().Get(out Label headline),
            Body("").Plain().Center().Get(out Label line),
            Line(Look.Space.Gap,
                SignButton("prev", () => Notices!.OnLeftBtn()).Named("Previous"),
                Body("", Look.Color.TextSoft).Center().GrowX().Get(out Label place),
                SignButton("next", () => Notices!.OnRightBtn()).Named("Next")).Padded(new(42, 0)),
            Today(out Toggle toggle).Get(out SceneObject today)).Saying("String/화면/메뉴/공지").Named("Notices");
        Part = popup.Popping().Get(out PopupWindow window);
        Window = window;
        Notices = Part.Add(new NotifiesPopup
        {
            Img = shown,
            CountTxt = place,
            toogleInteractable = toggle,
            EnableObj = today,
        });
        Notices.onWords.Bind(words => (headline.Text, line.Text) = words);
        Notices.onWords.Bind(_ => picture.Enabled = Notices.HasLink);
    }

    public SceneObject Part { get; }
    public PopupWindow Window { get; }

    private NotifiesPopup Notices { get; }

    private SceneObject Picture(out RawImage shown)
    {
        // The lantern stands in until the picture has come.
        SceneObject picture = Layers(
            Well(Widgets.Lit(Icon("menu_summon", LanternSize), LanternSize)).Aligned(.5f, .5f).Cover(),
            Layers().Cover().With<RawImage>(image => image.Radius = Look.Radius.Row).Get(out shown))
            .Size(PictureWidth, PictureHeight).Named("Picture");
        return picture.Clickable(() => Notices.OnClickBtn());
    }

    internal static SceneObject Today(out Toggle toggle) =>
        Line(0,
            Space(),
            Line(Look.Space.Gap, Body("", Look.Color.TextSoft).Titled("오늘그만"), Switch()).SwitchedAnywhere())
            .Padded(new(12, 0)).Get(out toggle);
}
