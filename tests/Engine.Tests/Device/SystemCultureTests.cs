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
}
