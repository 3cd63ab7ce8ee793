/*
 * Checks the question whether the player wants notifications, and what is scheduled after each
 * answer. The main test replaces the desktop's notification service with a wrapper that claims to
 * outlast the program, because otherwise no question would come. The others check the Android
 * channel backend and the parsing of a system's API level.
 */
using Brix;
using Engine;
using static Play.Panels;

namespace Game.Tests.Services;

public class NotificationTests : PanelTest
{
    /// <summary>
    /// Kept as one value so that the notice found later can be compared with exactly the time it
    /// was sent with.
    /// </summary>
    private static readonly DateTime tomorrow = DateTime.UtcNow.AddDays(1);

    [Theory]
    [InlineData("알려 주세요", 1)]
    [InlineData("괜찮아요", 0)]
    public void The_player_is_asked_once_and_notified_only_if_he_likes(string answer, int expected)
    {
        // A desktop's notifications end with the program: there is nothing to ask.
        PermissionRequest.OnInitialize();
        DeviceServices.Notifications = new Lasting(DeviceServices.Notifications);
        DeviceServices.Notifications.Schedule("left by an earlier run", "", tomorrow);
        new SceneObject("Push").Add(new LocalPush { WhenFree = ask => ask() });
        Pass(60);
        Assert.Null(Panel);
        Pass(65);
        // The notice of the earlier run is gone before the player has answered.
        Assert.Empty(DeviceServices.Notifications.Pending);
        Answer(answer);

        NotificationsPlatform.RegisterNotificationChannel(0);
        NotificationsPlatform.SendNotification(0, "등불이 가득 찼어요", "받으러 오세요!", tomorrow, "push_small", "push_large");
        Assert.Equal(expected,
            DeviceServices.Notifications.Pending.Count(n => n.Title == "등불이 가득 찼어요" && n.At == tomorrow));

        // A refusal counts as an answer too: neither choice brings the question back.
        PermissionRequest.OnInitialize();
        Pass(2);
        Assert.Null(Panel);
    }

    [Fact]
    public void A_channel_has_its_number_in_its_names_and_must_be_known()
    {
        var backend = new LocalAndroidNotification();
        backend.RegisterNotificationChannel(0);
        Assert.Equal([new("0", "Default0", "Notfications0", 3)], backend.Channels);
        var fault = Assert.Throws<InvalidOperationException>(() =>
            backend.SendNotification("", "", 3, tomorrow, "", ""));
        Assert.Equal("There is no channel 3 yet: call RegisterNotificationChannel first.", fault.Message);
    }

    /// <summary>
    /// The digits must follow the hyphen directly, so "x-ab12" gives 0, and a single digit as in
    /// "API-3" isn't enough.
    /// </summary>
    [Theory]
    [InlineData("Android OS 14 / API-34 (UP1A)", 34)]
    [InlineData("API-32", 32)]
    [InlineData("Ubuntu", 0)]
    [InlineData("API-3", 0)]
    [InlineData("x-ab12", 0)]
    public void The_systems_level_stands_after_the_first_line(string system, int expected) =>
        Assert.Equal(expected, PermissionRequest.LevelOf(system));

    /// <summary>
    /// Passes everything on to the wrapped service and changes only the claim to outlast the
    /// program.
    /// </summary>
    private sealed class Lasting(INotifications kept) : INotifications
    {
        public bool OutlastProgram => true;
        public IReadOnlyList<Engine.DeviceNotice> Pending => kept.Pending;
        public int Schedule(string title, string text, DateTimeOffset at) => kept.Schedule(title, text, at);
        public void Cancel(int id) => kept.Cancel(id);
        public void CancelAll() => kept.CancelAll();
    }
}
