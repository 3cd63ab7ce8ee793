using Brix;
using Brix.Kit;
using Engine;

namespace Framework.Tests.Services;

public sealed class FadeInOutTests : ServicesTest
{
    private readonly FadeInOut fade;

    public FadeInOutTests()
    {
        fade = FadeInOut.GetFade("")!;
        fade.onFadeOut.Add(() => Calls.Add("fading out"));
        fade.onFadeIn.Add(() => Calls.Add("fading in"));
    }

    private Action Note(string text) => () => Calls.Add(text);

    [Theory]
    [InlineData(false, "fading out,fading in,in,in again")]
    [InlineData(true, "out,in")]
    public void A_fade_in_waits_for_the_fade_out(bool immediately, string calls)
    {
        Assert.Same(fade, FadeInOut.GetFade("Fade"));
        if (immediately)
        {
            fade.FadeOut(Note("out"), true);
            fade.FadeIn(Note("in"), true);
        }
        else
        {
            fade.FadeOut();
            fade.FadeIn(Note("in"), false);
            fade.FadeIn(Note("in again"), false);
            Assert.Equal(["fading out"], Calls);
            Wait(.7f);
        }
        Assert.Equal(calls, string.Join(',', Calls));
        Assert.False(fade.Object.Active);
    }

    [Fact]
    public void A_covered_screen_is_not_covered_again()
    {
        fade.FadeOut(Note("a"), false);
        fade.FadeOut(Note("b"), false);
        fade.Toggle();
        Wait(.4f);
        fade.FadeOut(Note("c"), false);
        Assert.Equal(["fading out", "a", "b", "c"], Calls);
        Assert.Same(fade.Object, HitTest.At(new(10, 10)));
        fade.Toggle();
        fade.Toggle();
        Wait(.4f);
        Assert.Equal(["fading out", "a", "b", "c", "fading in"], Calls);
    }

    [Fact]
    public void A_held_fade_in_starts_when_the_hold_ends()
    {
        fade.FadeOut(null, true);
        fade.WaitFadeIn = true;
        fade.FadeIn(Note("in"), false);
        Wait(1);
        Assert.Empty(Calls);
        fade.WaitFadeIn = false;
        fade.WaitFadeIn = false;
        Wait(.4f);
        Assert.Equal(["fading in", "in"], Calls);
    }

    [Fact]
    public void A_fade_out_begun_at_the_end_of_a_fade_in_goes_on()
    {
        fade.FadeOut(null, true);
        fade.FadeIn(() => fade.FadeOut(Note("out"), false), true);
        Wait(.4f);
        Assert.Equal(["fading out", "out"], Calls);
    }

    [Fact]
    public void Names_come_and_go_with_their_fades()
    {
        SceneObject other = SceneServices.Fade("다른").Under(Surface);
        Assert.Same(other.Get<FadeInOut>(), FadeInOut.GetFade("다른"));
        SceneServices.Fade("다른").Under(Surface);
        Assert.Contains("Give each its own", Assert.Single(TakeLog()));
        other.DestroyNow();
        Scenes.LoadAlone("Next", () => { });
        Assert.Empty(FadeInOut.Fades);
    }
}
