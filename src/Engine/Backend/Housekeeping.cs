namespace Engine.Backend;

/// <summary>
/// Has the memory cleared up beside the frames. What lives through a first collection would otherwise pile up until
/// some frame has to move it all at once: mostly one that opens a screen, and is long enough without.
/// </summary>
internal sealed class Housekeeping
{
    /// <summary>Bytes that are worth a collection of their own.</summary>
    private const long Pile = 1 << 20;

    private int seen;

    /// <summary>Call it after a frame, when its thread is about to wait for the screen.</summary>
    public void Begin()
    {
        int collections = GC.CollectionCount(0);
        if (collections == seen) return;
        seen = collections;
        if (GC.GetGCMemoryInfo(GCKind.Ephemeral).GenerationInfo[1].SizeAfterBytes > Pile)
            ThreadPool.QueueUserWorkItem(_ => GC.Collect(1));
    }
}
