using System.Runtime.InteropServices;

namespace Engine.Backend;

/// <summary>
/// Linux' own sound system. SDL unloads it after each search for a sound card, and what it has read of its settings
/// would stay in memory for ever. So it is held, and told to give that back.
/// </summary>
internal static partial class Alsa
{
    private const string Library = "libasound.so.2";

    public static void ForgetSettings()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad(Library, out _)) snd_config_update_free_global();
    }

    [LibraryImport(Library)]
    private static partial int snd_config_update_free_global();
}
