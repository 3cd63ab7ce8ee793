namespace Brix;

/// <summary>Messages of the game to a player who isn't looking at it.</summary>
public interface ILocalNotification
{
    void OnInitlize();
    void CancelAllNotifications();
    void CancelNotification(int id);
    void SendNotification(string title, string desc, int channelid, DateTime time, string smallicon, string largeIcon);
    void RegisterNotificationChannel(int channelid);
}
