/*
 * Checks when the consent flow lets adverts start and which kinds the answer permits. Each test
 * puts its own LocalConsent in place before it runs the flow, and the callback counts how often
 * the flow went on.
 */
using Brix;
using Engine;

namespace Game.Tests.Services;

public class ConsentTests : PlatformTest
{
    [Theory]
    [InlineData("좋아요", true, true, true)]
    [InlineData("기본 광고만", true, true, false)]
    [InlineData("싫어요", true, false, false)]
    [InlineData("X", false, false, false)]
    public void Adverts_are_fetched_once_the_player_has_answered(string answer, bool isAllowed, bool anyAds, bool personalAds)
    {
        PlatformServices.Consent = new LocalConsent { Applies = true };
        int allowed = 0;
        ConsentFlow.Run(() => allowed++);
        Answer(answer);
        // Closing the panel by X is no answer, so the callback must not have run; a refusal is
        // one, and it runs once.
        Assert.Equal(isAllowed ? 1 : 0, allowed);
        Assert.Equal((anyAds, personalAds), (CurrentGdpr.CanAdShow(), CurrentGdpr.CanShowPersonalizedAds()));
        Assert.True(CurrentGdpr.IsGDPR());
        Assert.Null(Panel);

        // The next start asks again only who hasn't answered.
        PlatformServices.Consent = new LocalConsent { Applies = true };
        ConsentFlow.Run(() => { });
        Frame(2);
        Assert.Equal(!isAllowed, Panel is not null);
    }

    [Fact]
    public void Where_no_law_wants_it_nobody_is_asked()
    {
        PlatformServices.Consent = new LocalConsent { Applies = false };
        int allowed = 0;
        ConsentFlow.Run(() => allowed++);
        // No frame passes after Run, so the callback must have come within the call itself.
        Assert.Equal(1, allowed);
        Assert.False(CurrentGdpr.IsGDPR());
    }

    /// <summary>
    /// In "01" place 1 is the 0, hence false. Place 0 and a place past the end are false too, not
    /// errors.
    /// </summary>
    [Theory]
    [InlineData("1", 1, true)]
    [InlineData("1", 2, false)]
    [InlineData("01", 1, false)]
    [InlineData("1", 0, false)]
    public void Places_count_from_one(string bits, int place, bool expected) => Assert.Equal(expected, CurrentGdpr.HasAttribute(bits, place));
}
