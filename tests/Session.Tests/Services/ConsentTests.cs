/*
 * Checks that the button a player presses on the consent panel decides whether adverts start and
 * which kinds may show, and that a given answer is kept for the next start. The consent tests
 * install a LocalConsent and then call ConsentFlow.Run, whose callback counts the permission to go
 * on. The remaining tests cover the digest of a device ID and the reading of single places in a
 * consent string.
 */
using Brix;
using static Play.Panels;

namespace Game.Tests.Services;

public class ConsentTests : PanelTest
{
    [Theory]
    [InlineData("좋아요", true, true, true)]
    [InlineData("기본 광고만", true, true, false)]
    [InlineData("싫어요", true, false, false)]
    [InlineData("X", false, false, false)]
    public void Adverts_are_fetched_once_the_player_has_answered(
        string answer, bool isAllowed, bool anyAds, bool personalAds)
    {
        PlatformServices.Consent = new LocalConsent { Applies = true };
        int allowed = 0;
        ConsentFlow.Run(() => allowed++);
        Answer(answer);
        Assert.Equal(isAllowed ? 1 : 0, allowed);
        Assert.Equal((anyAds, personalAds), (CurrentGdpr.CanAdShow(), CurrentGdpr.CanShowPersonalizedAds()));
        Assert.True(CurrentGdpr.IsGDPR());
        Assert.Null(Panel);

        // The next start asks again only who hasn't answered.
        PlatformServices.Consent = new LocalConsent { Applies = true };
        // The LocalConsent is new here, so an answer can only survive if it was kept outside that
        // object.
        ConsentFlow.Run(() => { });
        Pass(2);
        Assert.Equal(!isAllowed, Panel is not null);
    }

    [Fact]
    public void Where_no_law_wants_it_nobody_is_asked()
    {
        PlatformServices.Consent = new LocalConsent { Applies = false };
        int allowed = 0;
        ConsentFlow.Run(() => allowed++);
        Assert.Equal(1, allowed);
        Assert.False(CurrentGdpr.IsGDPR());
    }

    [Fact]
    public void A_device_that_tests_has_a_digest_for_its_id()
    {
        Assert.Equal("9098b617171e5464c43a69093fed6963", TestDeviceUtility.CalculateMD5Hash("abc"));
        // Neither 가 nor é is ASCII; each becomes one question mark, so three characters give three
        // bytes.
        Assert.Equal("a??"u8, TestDeviceUtility.GetASCIIBytes("a가é"));
        Assert.Matches("^[0-9A-F]{32}$", TestDeviceUtility.GetTestDeviceId());
    }

    /// <summary>
    /// Place 1 is the leftmost character, so "01" has nothing at place 1. Place 0 and places beyond
    /// the end give false instead of throwing.
    /// </summary>
    [Theory]
    [InlineData("1", 1, true)]
    [InlineData("1", 2, false)]
    [InlineData("01", 1, false)]
    [InlineData("1", 0, false)]
    public void Places_count_from_one(string bits, int place, bool expected) =>
        Assert.Equal(expected, CurrentGdpr.HasAttribute(bits, place));
}
