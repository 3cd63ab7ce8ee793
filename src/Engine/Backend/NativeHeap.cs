using System.Runtime.InteropServices;

namespace Engine.Backend;

/// <summary>The C library's heap, in which graphics drivers keep textures.</summary>
internal static unsafe class NativeHeap
{
    private const int TrimFrom = -1, MapFrom = -3, LargeBlock = 1 << 20;

    /// <summary>
    /// Has large blocks go back to the system when they are freed. Left to itself, the GNU library raises what it
    /// counts as large with every such block, and a texture that was dropped stays in the process for good.
    /// </summary>
    public static void ReturnLargeBlocks()
    {
        if (!OperatingSystem.IsLinux()
            || !NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out nint address)) return;
        var set = (delegate* unmanaged<int, int, int>)address;
        set(MapFrom, LargeBlock);
        set(TrimFrom, 2 * LargeBlock);
    }
}
