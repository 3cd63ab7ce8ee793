using System.Globalization;

namespace Engine;

/// <summary>The player's language and his way to write numbers, as the environment of his desktop names them.</summary>
public static class SystemCulture
{
    private static readonly string[] variables = ["LC_ALL", "LC_MESSAGES", "LANG"];

    /// <summary>
    /// .NET reads the first variable that is set, even to nothing. An empty one counts as unset, and the next is asked.
    /// </summary>
    public static void Begin()
    {
        if (CultureInfo.CurrentUICulture.Name.Length > 0) return;
        CultureInfo? named = Of(variables.Select(Environment.GetEnvironmentVariable));
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = named;
    }

    /// <param name="values">Those of the variables, such as "ko_KR.UTF-8"; the first that isn't empty counts.</param>
    /// <returns>None for "C", and for what is no language.</returns>
    public static CultureInfo? Of(params IEnumerable<string?> values)
    {
        string named = values.FirstOrDefault(value => value is { Length: > 0 }) ?? "C";
        try
        {
            return CultureInfo.GetCultureInfo(named.Split('.', '@')[0].Replace('_', '-'), predefinedOnly: true);
        }
        catch (CultureNotFoundException)
        {
            return null;
        }
    }
}
