/*
 * Checks the notices with their pages, links and "not today" toggle, and the terms that open from
 * links in a text. The class stands in for the device's browser: as IUrlOpener it only notes the
 * addresses in opened. Both tests build their view on a canvas and run frames before they look for
 * places or press anything.
 */
using System.Numerics;
using Brix;
using Brix.Kit;
using Engine;
using Game.Tests.Session;

namespace Game.Tests.Title;

public sealed class NoticesTests : SessionTest, IUrlOpener
{
    private readonly List<string> opened = [];

    void IUrlOpener.Open(string url, Action? failed) => opened.Add(url);

    [Fact]
    public void Notices_are_paged_round_and_hidden_for_the_day()
    {
        Web.Timer.Initialize(1000, 9);
        DeviceServices.Urls = this;
        // The links differ on purpose: one is empty, one is missing, and only the third may be
        // opened.
        Data.Root["Notifies"] = Json.ToJsonObject("""[{"Image":"x:1","Link":""},{"Image":"x:2"},{"Image":"x:3","Link":"x:page"}]""");
        var view = new NoticesView();
        Parts.Surface("Canvas", 0, view.Part).Under(null);
        view.Part.Active = true;
        Frame(2);
        List<string> pages = [];
        // From page 1, Previous wraps round to 3/3 and Next from there to 1/3. The picture is
        // clicked on every page, yet opened gets one address.
        foreach (string button in (string[])["Previous", "Next", "Next"])
        {
            Find<Button>(button).Click();
            Find<Button>("Picture").Click();
            pages.Add(view.Part.GetAllBelow<Label>().Single(label => label.Text.Contains('/')).Text);
        }
        Assert.Equal(["3/3", "1/3", "2/3"], pages);
        Assert.Equal(["x:page"], opened);
        Toggle today = view.Part.GetBelow<Toggle>()!;
        // Closing with the toggle on stores the present time of the timer; closing with it off
        // puts the 0 back. The window is shut after the first round, so each round opens it anew.
        foreach (bool hidden in (bool[])[true, false])
        {
            view.Part.Active = true;
            today.IsOn = hidden;
            view.Window.Close();
            Frame(30);
            Assert.Equal((false, hidden ? Web.Timer.Epoch : 0), (view.Part.Active, Options.NotifiesHide));
        }
        TakeLog();

        T Find<T>(string name)
            where T : Component => view.Part.GetAllBelow<T>().Single(part => part.Object.Name == name);
    }

    [Theory]
    [InlineData("Terms", "이용약관", "1. 이 게임은")]
    [InlineData("Privacy", "개인정보 처리방침", "1. 게임을 이어")]
    [InlineData("", "", "")]
    public void A_link_opens_its_terms(string link, string title, string begin)
    {
        new Setup { Languages = [new("ko", "한국어")], CurrentISO = "ko" }.Initialize();
        var terms = new TermsView();
        SceneObject links = Parts.Body("<link=Terms>가</link> 나 <link=Privacy>다</link>")
            .Pin(.5f, .5f).Size(400, 60).Get(out Label label);
        // Despite its name this shows nothing yet: it ties the terms to the label's links, and the
        // part stays inactive until one is tapped.
        terms.Open(label);
        Parts.Surface("Canvas", 0, links, terms.Part).Under(null);
        Frame(2);
        Vector2 middle = HitTest.MiddleOf(links);
        // Goes from left to right through the label's middle, one unit at a time from -199 to 198,
        // up to the first point with the wanted link. An empty link stands for a point that has
        // none, where a tap must open nothing.
        Vector2 at = Enumerable.Range(-199, 398).Select(x => middle + new Vector2(x, 0)).First(point =>
            (label.LinkAt(point) ?? "") == link);
        Input.Feed(new(InputKind.PointerDown, Position: at));
        Frame();
        Input.Feed(new(InputKind.PointerUp, Position: at));
        Frame(3);
        Assert.Equal(link.Length > 0, terms.Part.Active);
        if (link.Length == 0) return;
        Label[] texts = [.. terms.Part.GetAllBelow<Label>()];
        Assert.Equal(title, texts[0].Text);
        Assert.StartsWith(begin, texts[1].Text);
    }
}
