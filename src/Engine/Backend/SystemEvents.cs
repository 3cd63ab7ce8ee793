using SDL;
using static SDL.SDL3;

namespace Engine.Backend;

/// <summary>
/// What the system tells the program. Whenever SDL takes that in, it looks after its sound system too; where another
/// thread starts or ends that one, the two have to be kept apart, or memory is used that was given back.
/// </summary>
internal static unsafe class SystemEvents
{
    private static readonly Lock sound = new();

    /// <summary>Nothing is taken in until this is disposed.</summary>
    public static Lock.Scope HoldBack() => sound.EnterScope();

    /// <summary>Takes in the next event, if there is one and nothing holds it back.</summary>
    public static bool Take(out SDL_Event e)
    {
        e = default;
        if (!sound.TryEnter()) return false;
        try
        {
            fixed (SDL_Event* taken = &e) return SDL_PollEvent(taken);
        }
        finally { sound.Exit(); }
    }

    /// <summary>Waits for the next event, and tells whether one came in that time.</summary>
    public static bool Await(int milliseconds)
    {
        if (!sound.TryEnter())
        {
            Thread.Sleep(1);
            return false;
        }
        try { return SDL_WaitEventTimeout(null, milliseconds); }
        finally { sound.Exit(); }
    }
}
