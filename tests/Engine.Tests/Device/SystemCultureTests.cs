/*
 * Checks how SystemCulture reads a language from the environment's variables, and that Begin uses
 * it only where the system names none.
 */
using System.Globalization;

namespace Engine.Tests.Device;

public sealed class SystemCultureTests
{
    [Theory]
    [InlineData("ko-KR", "", null, "ko_KR.UTF-8")]
    [InlineData("de-AT", null, "de_AT@euro", "ko_KR.UTF-8")]
    [InlineData(null, "C.UTF-8", null, "ko_KR.UTF-8")]
    [InlineData(null, "", "", "")]
    public void The_first_variable_with_a_value_names_the_language(string? expected, params string?[] variables) =>
        Assert.Equal(expected, SystemCulture.Of(variables)?.Name);

    [Theory]
    [InlineData("", "ko-KR")]
    [InlineData("de-AT", null)]
    public void It_holds_where_the_system_itself_names_none(string named, string? expected)
    {
        (CultureInfo before, string? language) =
            (CultureInfo.CurrentUICulture, Environment.GetEnvironmentVariable("LC_ALL"));
        Environment.SetEnvironmentVariable("LC_ALL", "ko_KR.UTF-8");
        // An empty name is the invariant culture.
        CultureInfo.CurrentUICulture = new(named);
        SystemCulture.Begin();
        Assert.Equal(expected, CultureInfo.DefaultThreadCurrentUICulture?.Name);
        // These settings hold for the whole process, so they are put back for other tests.
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = null;
        CultureInfo.CurrentUICulture = before;
        Environment.SetEnvironmentVariable("LC_ALL", language);
    }
}
