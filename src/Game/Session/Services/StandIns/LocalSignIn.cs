using Brix.Kit;
using Engine;
using static Brix.StandInPanel;

namespace Brix;

/// <summary>
/// Stands in for sign-ins at other companies: whoever gives the same name is the same player, on
/// this computer's own server.
/// </summary>
internal sealed class LocalSignIn : ISignIn
{
    private const string Service = "로그인";
    private const int LongestName = 20;

    /// <summary>How long a slow answer takes.</summary>
    private static readonly TimeSpan slow = TimeSpan.FromSeconds(5);

    /// <summary>The name that the player gave for this id.</summary>
    public static string NameOf(string id) => id[(id.IndexOf('.') + 1)..];

    public void SignIn(PlatformLogin platform, Action<string?> answer)
    {
        // Who plays has an account already, and links it.
        bool links = Q5.Field.Instance is not null;
        string enter = Say(Service, links ? "연동하기" : "들어가기");
        SceneObject field = Parts.Field(Say(Service, "이름칸"), limit: LongestName).Get(out InputField name);
        SceneObject content = Parts.Column(
            Look.Space.Gap, Parts.Heading(Say(Service, platform.ToString())).Center(), field, Note(Service));
        SceneObject panel = Ask(Service, content, Cancel,
            new(enter, () => answer(ID()), Lacks: () => ID().Length == 0),
            new(Say("취소"), Cancel),
            new(Say(Service, "천천히"), () =>
            {
                string id = ID();
                Task.Delay(slow).ContinueWith(_ => answer(id), TaskScheduler.Default);
            }, IsTrial: true),
            new(Say("실패"), () => answer(""), IsTrial: true));
        if (links) Entitle(panel, Data.String("String/환경설정/연동", ""));
        name.Submitted.Bind(_ => ButtonOf(panel, enter).Click());

        // Without a name nobody has signed in.
        string ID() => name.Text.Trim() is { Length: > 0 } given ? $"{platform}.{given}" : "";
        void Cancel() => answer(null);
    }

    public void SignOut(PlatformLogin platform) { }
}
