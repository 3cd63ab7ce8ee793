using Engine;

namespace Brix;

/// <summary>
/// One or two goods that the player knows need no window: they fly to their counters, and a line tells of those that
/// have none.
/// </summary>
internal static class SmallReward
{
    private const int Most = 2;

    /// <summary>False for a reward that needs a look: gear, partners, or many goods.</summary>
    public static bool Give(MainScreen main, Reward.Result reward)
    {
        Gain[] gains = [.. reward.Rows];
        if (gains.Length is 0 or > Most || !Array.TrueForAll(gains, IsKnown)) return false;

        // The pressed control may go with its row, and the flight begins at once.
        main.Collect(reward, EventSystem.Current?.Focus?.Object ?? main.OverField);
        string[] others =
            [.. gains.Where(gain => !main.Counts(gain.Name)).Select(gain => Goods.Line(gain.Name, gain.Count))];
        if (others.Length == 0) return true;
        Audio.Play("reward");
        Toast.Show(Goods.Join(others));
        return true;
    }

    private static bool IsKnown(Gain gain) => gain.Text is null && Words.Find("아이템이름/" + gain.Name) is not null;
}
