using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>What the game may know of the device it runs on.</summary>
public static class DeviceInfo
{
    private static string? id;

    /// <summary>
    /// A random id that this player's folder keeps.
    /// A guest's account is found by it, so it lies in a file of its own that only the player can read.
    /// </summary>
    public static string UniqueIdentifier => id ??= Read() ?? Make();

    /// <summary>A desktop doesn't tell its model; its kind of processor comes nearest.</summary>
    public static string Model => $"Desktop {RuntimeInformation.OSArchitecture}";

    public static string OperatingSystem => RuntimeInformation.OSDescription;

    /// <summary>The version of the running program, as three numbers.</summary>
    public static string ProgramVersion => typeof(DeviceInfo).Assembly.GetName().Version!.ToString(3);

    internal static void Reset() => id = null;

    private static string File => PlayerFolder.File("device");

    private static string? Read() =>
        SafeFile.Read(File, bytes =>
            Guid.TryParse(Encoding.UTF8.GetString(bytes), out Guid known) ? known.ToString() : null);

    private static string Make()
    {
        string made = Guid.NewGuid().ToString();
        try
        {
            SafeFile.Write(File, Encoding.UTF8.GetBytes(made), secret: true);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The device's id can't be kept, so a guest will be a new player next time: {fault.Message}");
        }
        return made;
    }
}
