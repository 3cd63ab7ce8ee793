using System.Globalization;
using Brix.Server;
using Engine;

namespace Brix;

public sealed partial class Connect
{
    private const int HourSeconds = 3600, MinuteSeconds = 60;

    /// <summary>Hands the answer to all that follow it.</summary>
    private void Apply(DictionaryObject reply)
    {
        if (reply.TryGetValue("접속서버", out object? last)) Web.LastServerKey = last?.ToString() ?? "";
        // The account that was deleted here was another one.
        if (Web.LastServerKey.Length > 0) Options.계정삭제 = false;
        DictionaryObject setting = Data.Root.Dictionary("Setting", true);
        if (reply.Bool("Update"))
        {
            setting["강제업데이트"] = true;
            onNeedUpdate.Raise();
            return;
        }
        int maintenance = reply.Int("점검");
        if (maintenance > 0)
        {
            DialogWindow.Show(new("", TellMaintenance(maintenance), 0));
            return;
        }

        long version = BlackboardNet.VersionToLong(DeviceInfo.ProgramVersion);
        if (version < BlackboardNet.VersionToLong(reply.String("최신버전", ""))) setting["업데이트권유"] = true;
        int content = Math.Max(reply.Int("Data"), Assets.Version);
        AssetPatch.PatchUrl = string.Create(CultureInfo.InvariantCulture, $"{reply.String("Patch", "")}/{content}");
        string review = reply.String("Development", "")!;
        Options.검수버전 = review.Length > 0 && version >= BlackboardNet.VersionToLong(review);

        ChooseServer(reply, setting);
        Data.Root["Notifies"] = reply.List("Notifies", true);
        Assets.LastVersion = content;
        onCompleted.Raise();
        IsConnected = true;
    }

    /// <summary>
    /// The server of last time, else the newest; a new one on which the player has nothing yet is pointed out.
    /// </summary>
    private static void ChooseServer(DictionaryObject reply, DictionaryObject setting)
    {
        Web web = Web.Instance!;
        string latest = $"{Initialization.instance?.App}.{reply.String("최신서버", "")}", last = Web.LastServerKey;
        web.Version = reply.Int("Server");
        web.Server = last.Length > 0 ? last : latest;
        if (!reply.Dictionary("Connections", true).ContainsKey(latest) && last != latest) setting["신규서버"] = true;
    }

    /// <summary>A minute that has begun counts.</summary>
    private string TellMaintenance(int seconds)
    {
        int minutes = (seconds + MinuteSeconds - 1) / MinuteSeconds;
        return string.Format(CultureInfo.CurrentCulture, systemMessage.Get(""),
            minutes / (HourSeconds / MinuteSeconds), minutes % (HourSeconds / MinuteSeconds));
    }
}
