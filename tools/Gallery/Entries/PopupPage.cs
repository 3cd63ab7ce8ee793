using Brix;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Gallery.Entries;

/// <summary>A whole popup written as one expression: the example to copy from.</summary>
public sealed class PopupPage : IEntry
{
    public string Name => "popup";

    public void Build(SceneObject canvas)
    {
        PopupWindow window = null!;
        Secondary("설정", () => window.Popup = true).Pin(.5f, .5f).Fitted().Under(canvas);
        Popup("설정",
            Section("소리와 알림"),
            Cells(2, 108, 12,
                Option("sound", "효과음", true),
                Option("music", "배경음", true),
                Option("bell", "알림", false),
                Option("shake", "화면 흔들림", true)),
            Section("화면"),
            Row(Heading("그래픽").GrowX(), Tabs(Tab("낮음"), Tab("보통"), Tab("높음")).Width(570)),
            Row(Heading("언어").GrowX(), Text("한국어", TextKind.Heading, Look.Color.TextSoft).Heavy(false), Icon("next", 44, Look.Color.TextSoft)).Clickable(),
            Section("계정"),
            Row(Heading("게임 ID"), Text("A-7K2M-93QX", TextKind.Heading, Look.Color.TextSoft).Heavy(false).GrowX(), Secondary("복사").Size(172, 84)),
            Line(16, Field("쿠폰 번호").GrowX().Height(100), Primary("쿠폰 쓰기").Size(222, 104)),
            Line(14, Secondary("문의하기").GrowX(), Secondary("로그아웃").GrowX(), Secondary("계정 연동").GrowX()),
            Small("계정 삭제  ·  이용약관  ·  버전 1.0.0", Look.Color.TextOff).Center())
        .Popping().Get(out window).Under(canvas);
        window.Popup = true;
    }

    private static SceneObject Section(string text) => Line(0, Body(text, Look.Color.TextSoft).Heavy()).Padded(new(16, 0, 0, 0)).Named("Section");

    private static SceneObject Option(string icon, string text, bool on) =>
        Row(Icon(icon, 52, on ? null : Look.Color.TextOff), Heading(text, on ? Look.Color.TextMain : Look.Color.TextSoft).GrowX(), Switch(on));
}
