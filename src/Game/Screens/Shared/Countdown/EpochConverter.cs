namespace Brix.Q5;

/// <summary>Turns the server's seconds into a date.</summary>
public static class EpochConverter
{
    /// <summary>In universal time.</summary>
    public static DateTime ConvertEpochToDateTime(long epochTime) => DateTime.UnixEpoch.AddSeconds(epochTime);
}
