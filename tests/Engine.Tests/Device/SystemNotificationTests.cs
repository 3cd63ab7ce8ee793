/*
 * Checks the commands with which SystemNotifications hands notices to the system, without running
 * them. Make passes a runner that notes each command in `commands`, its parts joined by '|'.
 * SystemdTimer and ToastTimer turn a notice into a command; the tests look at its order, its
 * escaping and the time it carries.
 */
using System.ComponentModel;
using System.Diagnostics;

namespace Engine.Tests.Device;

public class SystemNotificationTests : SceneTest
{
    /// <summary>
    /// 21:05 at nine hours ahead of UTC, thus 12:05 UTC in the calendar entry below.
    /// </summary>
    private static readonly DateTimeOffset evening = new(2199, 12, 26, 21, 5, 0, TimeSpan.FromHours(9));

    private readonly List<string> commands = [];

    [Fact]
    public void SystemdKeepsThemAfterTheProgramHasTakenBackThoseOfTheLastRun()
    {
        SystemNotifications notifications = Make(new SystemdTimer());
        notifications.CancelAll();
        // The second call adds no command: only the first has to stop timers that an earlier run
        // may have left.
        notifications.CancelAll();
        // In the expected command the "$" is doubled and "&" and "<" are escaped, while quotes and
        // ";" stay, as the text is one argument.
        notifications.Schedule("Full", "\"$HOME\" & <b>more</b>; reboot", evening);
        Assert.Equal(
        [
            "systemctl|--user|--quiet|stop|lantern-parade-*.timer",
            "systemd-run|--user|--collect|--quiet|--unit=lantern-parade-1|--on-calendar=2199-12-26 12:05:00 UTC"
                + "|busctl|--user|--|call|org.freedesktop.Notifications|/org/freedesktop/Notifications"
                + "|org.freedesktop.Notifications|Notify|susssasa{sv}i|꿈등 원정대|0||Full"
                + "|\"$$HOME\" &amp; &lt;b>more&lt;/b>; reboot|0|0|0",
        ], commands);
    }

    [Fact]
    public void OneThatIsCancelledLeavesTheOthers()
    {
        SystemNotifications notifications = Make(new SystemdTimer());
        int first = notifications.Schedule("first", "", evening);
        notifications.Schedule("second", "", evening);
        notifications.Cancel(first);
        Assert.Equal("second", Assert.Single(notifications.Pending).Title);
        // Part 18 of a systemd-run command is the title; the shorter stop command shows its last
        // part. Cancelling one stops all the timers and sets the second notice anew.
        Assert.Equal(["first", "second", "lantern-parade-*.timer", "second"],
            commands.Select(command => command.Split('|') is { Length: > 18 } all ? all[18] : command.Split('|')[^1]));
    }

    [Fact]
    public void WindowsReadsNoTextAsACommand()
    {
        ProcessStartInfo set = new ToastTimer().Set(new(1, "'; reboot", "$(reboot)", evening));
        // Title and text travel in environment variables, so the command line has no
        // player-visible text to misread.
        Assert.DoesNotContain(set.ArgumentList, argument => argument.Contains("reboot"));
        Assert.Equal(("'; reboot", "$(reboot)", "2199-12-26T21:05:00.0000000+09:00"),
            (set.Environment["LANTERN_TITLE"], set.Environment["LANTERN_TEXT"], set.Environment["LANTERN_AT"]));
    }

    [Fact]
    public void ASystemWithoutTheProgramIsOnlyTold()
    {
        // A Win32Exception is what Process.Start throws for a missing program; Schedule must log
        // it and return.
        var notifications = new SystemNotifications(
            new SystemdTimer(), TimeProvider.System, _ => throw new Win32Exception("no such program"));
        notifications.Schedule("", "", evening);
        Assert.Equal(["The system takes no notification: no such program"], TakeLog());
    }

    private SystemNotifications Make(INotificationTimer timer) => new(timer, TimeProvider.System, command =>
    {
        lock (commands) commands.Add(string.Join('|', [command.FileName, .. command.ArgumentList]));
        return null;
    });
}
