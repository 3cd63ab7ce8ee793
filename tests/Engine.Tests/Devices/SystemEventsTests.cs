/*
 * Checks that SystemEvents hands out no events while another thread holds them back, and loses
 * none of them. Two signals set the order: the thread takes hold, the test pushes a quit event and
 * finds nothing, then the thread lets go.
 */
using Engine.Backend;
using SDL;
using static SDL.SDL3;

namespace Engine.Tests.Devices;

public sealed unsafe class SystemEventsTests : SceneTest
{
    [Fact]
    public void WhatComesWhileTheSoundSystemStartsIsTakenInAfterwards()
    {
        Assert.True(SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_EVENTS));
        using var starting = new ManualResetEventSlim();
        using var started = new ManualResetEventSlim();
        var sound = new Thread(() =>
        {
            using Lock.Scope _ = SystemEvents.HoldBack();
            // The hold is a lock's scope, which belongs to its thread and ends there.
            starting.Set();
            started.Wait();
        });
        sound.Start();
        starting.Wait();
        var closing = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_QUIT };
        SDL_PushEvent(&closing);
        Assert.False(SystemEvents.Take(out _));
        Assert.False(SystemEvents.Await(1000));
        started.Set();
        sound.Join();
        Assert.True(SystemEvents.Await(1000));
        // Other events may lie before the quit event, so they are taken until it comes.
        SDL_EventType taken = 0;
        while (taken != SDL_EventType.SDL_EVENT_QUIT && SystemEvents.Take(out SDL_Event e)) taken = e.Type;
        Assert.Equal(SDL_EventType.SDL_EVENT_QUIT, taken);

        // And the sound system can start again.
        sound = new(() => SystemEvents.HoldBack().Dispose()) { IsBackground = true };
        sound.Start();
        // A limit, as a hold that was never given back would block forever.
        Assert.True(sound.Join(TimeSpan.FromSeconds(20)));
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_EVENTS);
    }
}
