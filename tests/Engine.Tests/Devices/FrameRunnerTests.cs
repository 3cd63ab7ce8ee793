/*
 * Checks that FrameRunner goes on drawing while the system holds the program's loop. SendWord
 * pushes an exposed event, and a held one brings a frame before the push returns, without Run.
 */
using Engine.Backend;
using SDL;
using static SDL.SDL3;

namespace Engine.Tests.Devices;

/// <summary>The system holds the program's loop and sends word that the window wants to be drawn.</summary>
public unsafe class FrameRunnerTests : SceneTest
{
    private int frames, measured;

    [Fact]
    public void WhileTheLoopIsHeldTheFramesGoOnOneAtATime()
    {
        using var runner = new FrameRunner(() => measured++, () =>
        {
            frames++;
            // Word that comes during a frame must not begin another inside it.
            SendWord();
        });
        SendWord();
        SendWord(held: false);
        var other = new Thread(() => SendWord());
        other.Start();
        other.Join();
        // Only the first word counted: the second wasn't held and the third came from another
        // thread.
        Assert.Equal((1, 1), (frames, measured));
        runner.Run();
        SendWord();
        Assert.Equal((3, 2), (frames, measured));
    }

    [Fact]
    public void AFaultInAHeldFrameIsThrownOnceTheLoopIsFree()
    {
        using var runner = new FrameRunner(() => { }, () => throw new InvalidOperationException($"frame {++frames}"));
        SendWord();
        SendWord();
        // The first fault is kept, not the second.
        Assert.Equal("frame 1", Assert.Throws<InvalidOperationException>(runner.Run).Message);
    }

    private static void SendWord(bool held = true)
    {
        var word = new SDL_Event { window = { type = SDL_EventType.SDL_EVENT_WINDOW_EXPOSED, data1 = held ? 1 : 0 } };
        SDL_PushEvent(&word);
    }
}
