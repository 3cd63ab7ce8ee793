using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.Q5;

/// <summary>The settings as they look: sound, picture, language, and the account.</summary>
internal sealed class SettingsDoor() : Door("Settings", DoorKind.Popup)
{
    public const string GuideDot = "Guide/User/계정";

    private const float ChoiceWidth = 570, OptionHeight = 108;
    private const int LongestCoupon = 40;

    private Setting setting = null!;

    public override bool Kept => false;

    public override SceneObject Build()
    {
        var terms = new TermsView();
        SceneObject screen = Popup(Words.Of("화면/메뉴/설정"));
        SceneObject language = LanguagesDoor.Named(), place = Small("").Unbroken().Get(out Label server),
            sign = Icon("GoogleLogin", 48).Get(out Image platform);
        setting = screen.Add(new Setting { languge = language, platform = platform, ServerText = server });
        screen.Holding(
            Section("소리"),
            Cells(2, OptionHeight, 12,
                Option("Sound", "sound", "효과음", setting.onMuteSound, mute => setting.MuteSound = mute, shows: false),
                Option("Music", "music", "배경음", setting.onMuteMusic, mute => setting.MuteMusic = mute, shows: false),
                NotificationsPlatform.CanDeliver
                    ? Option("Push", "bell", "알림", setting.onPush, on => setting.Push = on)
                    : null),
            Section("화면"),
            Cells(2, OptionHeight, 12,
                Option("Sleep", "sleep", "절전", setting.onSleepMode, on => setting.SleepMode = on),
                Option("Fps", "speed", "프레임", setting.onFps60, on => setting.TargetFrameRate = on ? 60 : 30)),
            Option("Shake", "shake", "흔들림", setting.onVibration, on => setting.Vibration = on),
            Choice("Graphic", "그래픽", ["낮음", "보통", "높음"], level => setting.Graphic = level, out Action<int> showGraphic),
            Choice("Shape", "방향", ["세로", "가로"], shape => setting.Portrait = shape == 0, out Action<int> showShape),
            Row(
                Heading(Text("언어")).GrowX(),
                language,
                Icon("next", 44, Look.Color.TextSoft)).Named("Language").Clickable(() => Doors.Open("Languages")),
            Section("계정"),
            Row(
                Column(0,
                    place,
                    Small("", Look.Color.TextMain).Plain().Unbroken().Get(out Label id)).GrowX(),
                Secondary(Text("복사"), setting.CopyPlayerID).Named("Copy").Height(84).AtLeast(172)),
            Line(Look.Space.Gap,
                Parts.Field(Text("쿠폰번호"), limit: LongestCoupon).Named("Code").GrowX().Get(out InputField code),
                Primary(Text("쿠폰쓰기")).Named("Coupon").Height(104).Get(out Button redeem)),
            Line(Look.Space.Gap,
                Secondary(Text("문의"), () => setting.SendMail("")).Named("Mail").GrowX(),
                // In the middle, where the pointer is when the guide has led here.
                Secondary(setting.AccountLinking,
                    sign,
                    Heading(Text("연동")).Unbroken().Get(out Label link)).Named("Link").Dotted(GuideDot).GrowX(),
                Secondary(Text("로그아웃"), setting.Logout).Named("Logout").GrowX()),
            Line(Look.Space.Gap,
                Line(0, Small(Text("삭제"), Look.Color.TextOff).Unbroken())
                    .Named("Delete").Height(56).Clickable(setting.AccountDelete),
                Small(Words.Of("첫화면/아래줄", Initialization.Version), Look.Color.TextOff)
                    .Right().GrowX().Get(out Label print))
                .Padded(new(16, 0)));

        setting.onGraphic.Bind(showGraphic);
        setting.onPortrait.Bind(upright => showShape(upright ? 0 : 1));
        setting.onUserID.Bind(text => id.Text = text);
        setting.onAccountLinked.Bind(() =>
        {
            link.Text = Text("연동됨");
            link.Color = Look.Color.Good;
        });
        redeem.Clicked.Bind(() => Redeem(code));
        code.Submitted.Bind(_ => Redeem(code));
        // A mistyped one stays, to be mended.
        setting.onCouponUsed.Bind(() => code.Text = "");
        terms.Open(print);
        return screen.Popping().Holding(terms.Part);
    }

    private static string Text(string key) => Words.Of("환경설정/" + key);

    private static SceneObject Section(string key) =>
        Line(0, Body(Text(key), Look.Color.TextSoft).Heavy()).Padded(new(16, 0, 0, 0));

    /// <param name="shows">The value at which the switch is on.</param>
    private static SceneObject Option(
        string name, string icon, string key, SceneEvent<bool> read, Action<bool> set, bool shows = true)
    {
        SceneObject row = Row(
            Icon(icon, 52),
            Heading(Text(key)).GrowX(),
            Switch(changed: on => set(on == shows)).Named(name).Get(out Toggle toggle)).SwitchedAnywhere();
        read.Bind(value => toggle.SetQuietly(value == shows));
        return row;
    }

    private static SceneObject Choice(string name, string key, string[] choices, Action<int> set, out Action<int> show)
    {
        SceneObject[] tabs = [.. choices.Select((choice, i) => Tab(Text(choice), on => Choose(on, i)).Named($"{i}"))];
        show = chosen => tabs.ElementAtOrDefault(chosen)?.Get<Toggle>()!.SetQuietly(true);
        return Row(
            Heading(Text(key)).GrowX(),
            Tabs(tabs).Width(ChoiceWidth)).Named(name);

        void Choose(bool on, int index)
        {
            if (on) set(index);
        }
    }

    private void Redeem(InputField code)
    {
        if (code.Text.Trim().Length > 0)
        {
            setting.Coupon(code);
            return;
        }
        EventSystem.Current?.Focus = code;
        // Who has just redeemed one reads what it brought.
        if (!Toast.IsShown) Toast.Show(Words.Of("네트워크/쿠폰비었음"));
    }
}
