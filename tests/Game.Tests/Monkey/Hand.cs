using System.Numerics;
using Engine;

namespace Game.Tests.Monkey;

/// <summary>Pointer and keys, with no more frames between their events than they need.</summary>
internal static class Hand
{
    public static void Tap(Vector2 at, int frames = 1)
    {
        Press(at);
        SteppedGame.Pass(frames);
        LetGo(at);
    }

    public static void Press(Vector2 at)
    {
        Input.Feed(new(InputKind.PointerMove, Position: at));
        Input.Feed(new(InputKind.PointerDown, Position: at));
    }

    public static void LetGo(Vector2 at)
    {
        Input.Feed(new(InputKind.PointerUp, Position: at));
        SteppedGame.Pass(1);
    }

    public static void Wheel(Vector2 at, float notches)
    {
        Input.Feed(new(InputKind.PointerMove, Position: at));
        Input.Feed(new(InputKind.Wheel, Position: new(0, notches)));
        Wait(.1);
        Wait(.1);
    }

    /// <summary>In the long frames of a slow machine.</summary>
    public static void Wait(double seconds)
    {
        for (; seconds > 0; seconds -= SceneLoop.LongestFrame)
            SceneLoop.Current.Advance((float)Math.Min(seconds, SceneLoop.LongestFrame));
    }
}
