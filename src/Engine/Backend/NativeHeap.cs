using System.Runtime.InteropServices;

namespace Engine.Backend;

/// <summary>
/// The C library's heap, in which graphics drivers keep textures and the runtime compiles. Left to itself, the GNU
/// library keeps much of what is freed there in the process for good.
/// </summary>
internal static unsafe class NativeHeap
{
    private const int TrimFrom = -1, MapFrom = -3, LargeBlock = 1 << 20;

    private static readonly TimeSpan TrimInterval = TimeSpan.FromSeconds(10);
    private static Timer? trimming;

    /// <summary>From now on large blocks go back to the system when they are freed, the rest now and then.</summary>
    public static void KeepSmall()
    {
        if (trimming is not null || !Find("mallopt", out nint options) || !Find("malloc_trim", out nint trim)) return;
        var set = (delegate* unmanaged<int, int, int>)options;
        set(MapFrom, LargeBlock);
        set(TrimFrom, 2 * LargeBlock);
        trimming = new(_ => ((delegate* unmanaged<nuint, int>)trim)(0), null, TrimInterval, TrimInterval);
    }

    private static bool Find(string function, out nint address) =>
        NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), function, out address);
}
