/*
 * Checks the sign-in panel that GoogleLogin and AppleLogin share. A test calls TryLogin, lets
 * frames pass until the panel is up, types a name and presses a button; the resulting ID is the
 * provider's name, a dot and the typed name, stored per provider.
 */
using Brix;
using Engine;
using static Play.Panels;

namespace Game.Tests.Services;

public class SignInTests : PanelTest
{
    [Theory]
    [InlineData("로그인", "달토끼", "GoogleLogin.달토끼")]
    [InlineData("취소", "달토끼", "")]
    [InlineData("실패하기", "달토끼", "")]
    public void A_player_signs_in_by_a_name_or_doesnt(string answer, string name, string expected)
    {
        List<bool> heard = [];
        Social social = new SceneObject("Social").Add<GoogleLogin>();
        social.TryLogin(heard.Add);
        Pass(30);
        Input.Feed(new(InputKind.Text, Text: name));
        Answer(answer);
        Assert.Equal([expected.Length > 0], heard);
        Assert.Equal(expected, Account.GetSocialID(PlatformLogin.GoogleLogin));
        // Cancelling and failing both report false to the callback; only Cancelled tells them
        // apart.
        Assert.Equal(answer == "취소", social.Cancelled);
    }

    [Fact]
    public void Questions_come_one_after_the_other()
    {
        new SceneObject("Google").Add<GoogleLogin>().TryLogin(null);
        // Asked while the first question is still open, so it has to wait; each typed name must
        // reach its own provider.
        new SceneObject("Apple").Add<AppleLogin>().TryLogin(null);
        foreach (string name in (string[])["하나", "둘"])
        {
            Pass(30);
            Input.Feed(new(InputKind.Text, Text: name));
            Answer("로그인");
        }
        Assert.Equal(("GoogleLogin.하나", "AppleLogin.둘", null),
            (Account.GetSocialID(PlatformLogin.GoogleLogin), Account.GetSocialID(PlatformLogin.AppleLogin), Panel));
    }

    [Fact]
    public void Without_a_name_the_panel_waits_for_one()
    {
        new SceneObject("Social").Add<GoogleLogin>().TryLogin(null);
        // The blank name leaves the panel open, so the second round meets the same question. The
        // blank must not end up in the ID.
        foreach (string name in (string[])[" ", "달토끼"])
        {
            Pass(30);
            Assert.NotNull(Panel);
            Input.Feed(new(InputKind.Text, Text: name));
            Answer("로그인");
        }
        Assert.Equal("GoogleLogin.달토끼", Account.GetSocialID(PlatformLogin.GoogleLogin));
    }

    [Fact]
    public void A_player_is_offered_no_failures()
    {
        // The base class turns the trial answers on; without them the button for a failure is
        // missing.
        StandInPanel.OffersTrials = false;
        new SceneObject("Social").Add<GoogleLogin>().TryLogin(null);
        Assert.Equal(["Close", "취소", "로그인"], Panel!.GetAllBelow<Button>().Select(button => button.Object.Name));
    }
}
