using Brix.Server;
using Engine;

namespace Brix.Q5;

/// <summary>
/// The settings screen: hands the device's settings to its controls and back, and offers the account's small services.
/// </summary>
public sealed partial class Setting : Component
{
    private const string CouponBusy = "쿠폰전송";

    private bool upright, isRedeeming;

    /// <summary>The row that shows the current language.</summary>
    public required SceneObject languge { get; init; }

    /// <summary>Shows the sign of the default sign-in.</summary>
    public required Image platform { get; init; }

    // Each is raised at the start, with what is set; the window's shape also when the player changes that by hand.
    public SceneEvent<bool> onPush { get; } = new();
    public SceneEvent<bool> onMuteSound { get; } = new();
    public SceneEvent<bool> onMuteMusic { get; } = new();
    public SceneEvent<bool> onSleepMode { get; } = new();
    public SceneEvent<bool> onVibration { get; } = new();
    public SceneEvent<int> onGraphic { get; } = new();
    public SceneEvent<bool> onFps60 { get; } = new();
    public SceneEvent<bool> onPortrait { get; } = new();
    public SceneEvent<string> onUserID { get; } = new();

    /// <summary>A sign-in is known to be linked.</summary>
    public SceneEvent onAccountLinked { get; } = new();

    /// <summary>A coupon's gift is on its way.</summary>
    public SceneEvent onCouponUsed { get; } = new();

    /// <summary>The developers' panel, where a build has one.</summary>
    public SceneObject? CheatkeyObj { get; set; }

    public required Label ServerText { get; init; }

    public bool Push { get => Options.Push; set => Options.Push = value; }
    public bool MuteSound { get => SetupBehaviour.MuteSound; set => SetupBehaviour.MuteSound = value; }
    public bool MuteMusic { get => SetupBehaviour.MuteMusic; set => SetupBehaviour.MuteMusic = value; }
    public bool SleepMode { get => Options.SleepMode; set => Options.SleepMode = value; }
    public bool Vibration { get => Options.Vibration; set => Options.Vibration = value; }
    public int Graphic { get => Options.Graphic; set => Options.Graphic = value; }
    public int TargetFrameRate { get => Options.FPS; set => Options.FPS = value; }
    public bool Portrait { get => Options.세로; set => Options.세로 = value; }

    private static ApiGateway Gateway => ApiGateway.Instance!;

    public static string EscapeURL(string url) => Uri.EscapeDataString(url);

    /// <summary>
    /// The device's own id is not in it: that would open a guest's account to whoever reads the mail.
    /// </summary>
    /// <param name="mailto">Without an address the player gets the form itself, for whomever he wants to ask.</param>
    public void SendMail(string mailto)
    {
        string body = $"""
            User ID : {Account.User}
            Device Model : {DeviceInfo.Model}
            Device OS : {DeviceInfo.OperatingSystem}
            {Social.DefaultPlatform} ID : {Account.GetSocialID(Social.DefaultPlatform)}
            Version : {DeviceInfo.ProgramVersion}
            Language : {Setup.SystemLanguageToISO(Setup.SystemLanguage)}
            {new string('_', 55)}
            {Words.Of("설명/문의하기")}
            """;
        if (mailto.Length == 0)
        {
            Clipboard.Text = body;
            Toast.Show(Words.Of("설명/문의양식복사됨"));
            return;
        }
        string subject = EscapeURL("Bug Report / Other Inquiries");
        Link.OpenMail($"mailto:{mailto}?subject={subject}&body={EscapeURL(body)}", body);
    }

    public void CopyPlayerID()
    {
        Clipboard.Text = Account.User;
        Toast.Show(Words.Of("설명/ID복사됨"));
    }

    public void Coupon(InputField input) => Coupon(input.Text.Trim());

    public void Coupon(string text)
    {
        if (text.Length == 0 || isRedeeming) return;
        // The rule would take it for a number.
        if (JsonExtention.ToJsonExtention(text) is not string)
        {
            Toast.Show(Words.Of("네트워크/쿠폰실패"));
            return;
        }
        LoadingIcon.Show(CouponBusy, "");
        isRedeeming = true;
        Gateway.SendObject("Coupon", text, webResult: answer =>
        {
            // One that failed is sent again.
            isRedeeming = !answer.IsSuccess;
            LoadingIcon.Hide(CouponBusy);
            string? outcome = (CouponResult?)(answer.data as DictionaryObject)?.Dictionary(
                "Return", false)?.Int("Coupon") switch
            {
                CouponResult.Success => "쿠폰성공",
                CouponResult.Failed => "쿠폰실패",
                CouponResult.OverCount => "쿠폰초과",
                CouponResult.Already => "쿠폰중복",
                _ => null,
            };
            if (outcome is not null) Toast.Show(Words.Of("네트워크/" + outcome));
            if (outcome == "쿠폰성공") onCouponUsed.Raise();
        });
    }

    public void OnChangeLanaguage()
    {
        ItemTooltip.OnChangeLanaguage();
        ShowLanguage();
    }

    protected override void OnStarted()
    {
        CheatkeyObj?.Active = false;
        platform.Sprite = SpriteAtlasLoader.GetSprite("Icon/" + Social.DefaultPlatform);
        ShowLanguage();
        Setup.Instance!.onChangeLanaguage += OnChangeLanaguage;

        onPush.Raise(Push);
        onMuteSound.Raise(MuteSound);
        onMuteMusic.Raise(MuteMusic);
        onSleepMode.Raise(SleepMode);
        onVibration.Raise(Vibration);
        onGraphic.Raise(Graphic);
        onUserID.Raise(Account.User);
        onFps60.Raise(TargetFrameRate == 60);
        onPortrait.Raise(upright = Portrait);
        if (LinkedID.Length > 0) onAccountLinked.Raise();

        string server = Player.User.String("서버", "")!.Replace('_', ' ');
        ServerText.Text = $"<color=#FFFFFF>{server}</color> {Words.Of("환경설정/유저ID")}";
    }

    protected override void OnFrame(float delta)
    {
        if (upright != Portrait) onPortrait.Raise(upright = Portrait);
    }

    protected override void OnDestroyed() => Setup.Instance?.onChangeLanaguage -= OnChangeLanaguage;

    private void ShowLanguage()
    {
        (string? iso, string? name) = Setup.Instance!.CurrentLanguage;
        Languages.SetLanguage(languge, iso!, name!);
    }
}
