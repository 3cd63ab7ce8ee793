using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Backend;

/// <summary>
/// Runs the window's frames, one by one as the program's loop asks for them. Windows and macOS hold that loop as long
/// as the player drags or resizes the window, and only send word that it wants to be drawn: then it runs them by
/// itself.
/// </summary>
internal sealed unsafe class FrameRunner : IDisposable
{
    /// <summary>Marks the word that comes while the loop is held.</summary>
    private const int Held = 1;

    private readonly Action measure, frame;
    private readonly int thread = Environment.CurrentManagedThreadId;
    private readonly GCHandle self;
    private ExceptionDispatchInfo? fault;
    private bool running;

    /// <param name="measure">Takes over the size of a window whose own news can't be heard.</param>
    public FrameRunner(Action measure, Action frame)
    {
        this.measure = measure;
        this.frame = frame;
        self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&Watch, GCHandle.ToIntPtr(self));
    }

    /// <summary>Runs the next frame. What went wrong in one while the loop was held is thrown here.</summary>
    public void Run()
    {
        fault?.Throw();
        running = true;
        try { frame(); }
        finally { running = false; }
    }

    public void Dispose()
    {
        SDL_RemoveEventWatch(&Watch, GCHandle.ToIntPtr(self));
        self.Free();
    }

    /// <summary>Hears everything that happens, on the thread where it does, and what a frame itself sets off.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Watch(nint runner, SDL_Event* e)
    {
        if (e->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && e->window.data1 == Held)
            ((FrameRunner)GCHandle.FromIntPtr(runner).Target!).RunHeld();
        return true;
    }

    private void RunHeld()
    {
        if (running || fault is not null || Environment.CurrentManagedThreadId != thread) return;
        try
        {
            measure();
            Run();
        }
        // The system's own code, which has called this, can't be passed by an exception.
        catch (Exception e) { fault = ExceptionDispatchInfo.Capture(e); }
    }
}
