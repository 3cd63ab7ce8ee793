using System.Globalization;

namespace Brix;

public static partial class StringExtention
{
    private const long Day = 86400;

    /// <summary>
    /// A countdown: "45", "1:01", "1:01:01"; from a day on the whole days in dayFormat, unless that is empty.
    /// </summary>
    public static string ToTimeString(this long seconds, string dayFormat)
    {
        if (dayFormat != "" && seconds >= Day)
            return string.Format(CultureInfo.InvariantCulture, dayFormat, seconds / Day);
        return seconds switch
        {
            < 60 => seconds.ToString(CultureInfo.InvariantCulture),
            < 3600 => string.Create(CultureInfo.InvariantCulture, $"{seconds / 60}:{seconds % 60:00}"),
            _ => string.Create(CultureInfo.InvariantCulture,
                $"{seconds / 3600}:{seconds / 60 % 60:00}:{seconds % 60:00}"),
        };
    }
}
