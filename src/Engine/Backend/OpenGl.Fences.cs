using Silk.NET.OpenGL;

namespace Engine.Backend;

public sealed unsafe partial class OpenGl
{
    private const int HeldFences = 64;

    private readonly Queue<nint> fences = [];

    /// <summary>
    /// Keeps the fence of what was drawn so far. Mesa's software driver frees it as soon as it is passed, while the
    /// thread that has drawn may still be letting go of it: on a busy machine that writes into memory which is used
    /// again.
    /// </summary>
    private void HoldFence()
    {
        if (!InSoftware) return;
        fences.Enqueue(gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None));
        if (fences.Count > HeldFences) gl.DeleteSync(fences.Dequeue());
    }
}
