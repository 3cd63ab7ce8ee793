namespace Engine;

/// <summary>Where the player's own files lie on this device.</summary>
public static class PlayerFolder
{
    /// <summary>This variable of the environment names another folder: for a second player, or a try.</summary>
    public const string Variable = "LANTERN_PARADE_DATA";

    private static string? root;

    public static string Root
    {
        get => root ??= Environment.GetEnvironmentVariable(Variable) is { Length: > 0 } chosen
            ? Path.GetFullPath(chosen)
            : OfPlatform();
        set => root = value;
    }

    public static string File(string name) => Path.Combine(Root, name);

    internal static void Reset() => root = null;

    private static string OfPlatform()
    {
        string data = Environment.GetFolderPath(
            Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        return Path.Combine(data.Length > 0 ? data : AppContext.BaseDirectory, "LanternParade");
    }
}
