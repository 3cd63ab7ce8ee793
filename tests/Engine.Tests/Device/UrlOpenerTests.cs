/*
 * Checks that only addresses of pages and mails are opened, each as a single argument of the
 * system's starter, and that the caller hears of a failure. Other addresses are refused with a
 * line in the log. The Linux test puts its own xdg-open on the PATH and reads from a file what it
 * was asked to open.
 */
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

    [Fact]
    public void A_page_is_handed_to_the_desktop_and_who_asked_hears_when_that_has_no_program_for_it()
    {
        if (!OperatingSystem.IsLinux()) return;
        string? programs = Environment.GetEnvironmentVariable("PATH");
        string folder = NewFolder();
        string starter = Path.Combine(folder, "xdg-open"), opened = Path.Combine(folder, "opened");
        // The script notes its argument and ends with the result of the comparison, so it succeeds
        // for the page and fails for the mail.
        File.WriteAllText(starter, $"#!/bin/sh\necho \"$1\" >> {opened}\n[ \"$1\" = https://example.org/ ]\n");
        File.SetUnixFileMode(starter, UnixFileMode.UserRead | UnixFileMode.UserExecute);
        try
        {
            // Nothing but the script can be found now. It still runs, as it names its shell by
            // full path and uses only what that has built in.
            Environment.SetEnvironmentVariable("PATH", folder);
            List<string> failed = [], asked = ["https://example.org/", "mailto:help@example.org"];
            foreach (string address in asked) DeviceServices.Urls.Open(address, () => failed.Add(address));
            // A failure is looked for first, since it means that the script has run and the file
            // exists. Frames go on so that the callback can arrive.
            Assert.True(SpinWait.SpinUntil(
                () =>
                {
                    Frame();
                    return failed.Count > 0 && File.ReadAllLines(opened).Length == 2;
                }, TimeSpan.FromSeconds(20)));
            Assert.Equal(asked[1..], failed);
            // Sorted, because the two starters may write in either order.
            Assert.Equal(asked, File.ReadAllLines(opened).Order());
        }
        finally
        {
            Environment.SetEnvironmentVariable("PATH", programs);
        }
    }

    /// <summary>
    /// In turn a program that ends with 0, one that ends with 1 and one that can't be started.
    /// </summary>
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
