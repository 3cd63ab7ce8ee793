using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Brix.Server;

/// <summary>Rules and constants that the device and the game server share.</summary>
public static partial class BlackboardNet
{
    /// <summary>Seconds from the year 1 to 1970.</summary>
    public const long BeginEpoch = 62135596800;

    public const long DaySeconds = 86400;

    /// <summary>
    /// What a player's clock is ahead of his "LocalHours"; only there where his zone doesn't keep to whole ones.
    /// </summary>
    public const string LocalMinutes = "LocalMinutes";

    private static TimeProvider? clock;

    /// <summary>
    /// The machine's clock, for what happens outside a rule's call. The host sets it once at start; none takes it away.
    /// </summary>
    [AllowNull]
    public static TimeProvider Clock
    {
        get => clock ?? throw new InvalidOperationException(
            "No clock yet: the host sets BlackboardNet.Clock before anything reads the time.");
        set => clock = value;
    }

    /// <summary>The machine's time in Unix seconds. Rules read <see cref="ISocket.Epoch"/> instead.</summary>
    public static long Epoch => Clock.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>How many seconds a player's clock is ahead of UTC.</summary>
    public static long LocalSeconds(DictionaryReader user) =>
        user.Long("LocalHours") * 3600 + user.Long(LocalMinutes) * 60;

    /// <summary>Whether a lies on a later UTC day than b.</summary>
    public static bool IsAnotherDay(long a, long b) => DayNumber(a) > DayNumber(b);

    /// <summary>"1.2.3" as 1002003; 0 for a text without three numbers.</summary>
    public static long VersionToLong(string? version)
    {
        const int limit = 1000;
        string[] parts = (version ?? "").Split('.');
        if (parts.Length < 3) return 0;
        long number = 0;
        foreach (string part in parts.AsSpan(0, 3))
        {
            if (!int.TryParse(part, NumberStyles.None, CultureInfo.InvariantCulture, out int value)) return 0;
            number = number * limit + value;
        }
        return number;
    }

    private static long DayNumber(long time) => (time + BeginEpoch) / DaySeconds;
}
