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
        Assert.Equal([$"\"{url}\" is no address of a page and is not opened."], TakeLog());
    }
}
