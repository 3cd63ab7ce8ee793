namespace Engine.Tests.Device;

public sealed class UrlOpenerTests : SceneTest
{
    [Theory]
    [InlineData("")]
    [InlineData("/usr/bin/true")]
    [InlineData("file:///usr/bin/true")]
    [InlineData("javascript:alert(1)")]
    public void Only_pages_are_opened(string url)
    {
        DeviceServices.Urls.Open(url);
        Assert.Equal([$"\"{url}\" is no address of a page or a mail and is not opened."], TakeLog());
    }

    [Theory]
    [InlineData("true", true)]
    [InlineData("false", false)]
    [InlineData("no-such-starter", false)]
    public void A_starter_that_fails_or_is_missing_has_opened_nothing(string starter, bool opened)
    {
        if (OperatingSystem.IsWindows()) return;
        Assert.Equal(opened, UrlOpener.Starts(new(starter)));
    }

    [Fact]
    public void An_address_is_one_argument()
    {
        if (OperatingSystem.IsWindows()) return;
        var command = UrlOpener.Command("https://example.org/?a=1&b=$(true)");
        Assert.Equal((false, "https://example.org/?a=1&b=$(true)"),
            (command.UseShellExecute, Assert.Single(command.ArgumentList)));
    }
}
