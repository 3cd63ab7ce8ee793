namespace Brix;

/// <summary>The social sign-ins by name.</summary>
public static class Platforms
{
    public static string[] LoginNames { get; } = Enum.GetNames<PlatformLogin>();

    public static PlatformLogin[] LoginArray { get; } = Enum.GetValues<PlatformLogin>();

    public static PlatformLogin NameToPlatform(string name)
    {
        int index = Array.IndexOf(LoginNames, name);
        return index >= 0
            ? LoginArray[index]
            : throw new ArgumentException(
                $"There is no sign-in \"{name}\". Known are: {string.Join(", ", LoginNames)}.", nameof(name));
    }
}
