/*
 * Works out how far a running shake pushes the main camera and moves it there. Pulse fills current
 * and, through Shaking, registers Shake, which counts the time down for each picture, asks
 * Play.Offset for a push in two dimensions and has ToWorld turn it into a movement in the world.
 * When the time is up or the camera is gone, clearing Shaking unregisters Shake and empties
 * current.
 */
using System.Numerics;
using Engine;

namespace Brix;

public sealed partial class CameraPulse
{
    /// <summary>A shake under way.</summary>
    private struct Play
    {
        private readonly Impulse? impulse;
        private readonly Vector2 amountLength;
        private float stepTime;
        private Vector2 stepLast, stepTo;

        /// <summary>Seconds left.</summary>
        public float time;

        public Play(Impulse from)
        {
            impulse = from;
            time = from.duration;
            amountLength = from.amount - from.amountMin;
            stepTo = SharedRandom.ForShow.PointOfDisc() * from.amount;
        }

        public readonly bool Running => impulse is { duration: > 0 };
        public readonly bool Has(Option option) => impulse is { } from && (from.option & option) != 0;

        /// <summary>Where the picture is pushed now.</summary>
        public Vector2 Offset(float seconds)
        {
            Impulse from = impulse!;
            Vector2 range = amountLength, offset;
            // The curve is read by progress: with a duration of 2 and .5 seconds left, at .75.
            if (from.amountCurve is { Count: > 0 } curve) range *= curve.At(1 - time / from.duration);
            if (from.step <= 0) offset = SharedRandom.ForShow.PointOfDisc() * range;
            else
            {
                // With a step of .1 and pictures of .04 seconds, the offset starts at stepLast,
                // then lies .4 and .8 of the way to stepTo; the fourth picture begins the next
                // step at the old stepTo. The curve counts only when a target is drawn, not on the
                // way there.
                if (stepTime > 0) offset = Vector2.Lerp(stepLast, stepTo, Math.Clamp(1 - stepTime / from.step, 0, 1));
                else
                {
                    stepTime = from.step;
                    stepLast = stepTo;
                    stepTo = SharedRandom.ForShow.PointOfDisc() * range;
                    offset = stepLast;
                }
                stepTime -= seconds;
            }
            return new(Push(offset.X, from.amountMin.X), Push(offset.Y, from.amountMin.Y));
        }

        /// <summary>
        /// With amount 1 and amountMin .2, a drawn .5 gives .5 * .8 + .2 = .6. A part of 0 goes to
        /// the negative side.
        /// </summary>
        private static float Push(float part, float away) => part > 0 ? part + away : part - away;
    }

    private static Camera? camera;
    private static Vector3 lastPosition;
    private static Play current;
    private static bool shaking;
    private static int disableShake;

    /// <summary>Moves the main camera right before it draws; afterwards it is back in its place.</summary>
    private static void Shake(Camera drawing)
    {
        if (DisableShake) return;
        if (!camera.Alive())
        {
            Shaking = false;
            return;
        }
        // Other cameras keep still, and time passes once for each picture.
        if (drawing != camera) return;
        float seconds = current.Has(Option.UnscaledTime) ? Clock.UnscaledDelta : Clock.Delta;
        current.time -= seconds;
        // An empty Play ends here too, so Offset never meets a missing impulse.
        if (current.time <= 0)
        {
            Shaking = false;
            return;
        }
        // While no time passes the last position is kept, so a paused picture doesn't jitter.
        if (seconds != 0) lastPosition = camera.Transform.Position + ToWorld(camera, current.Offset(seconds));
        camera.Transform.Position = lastPosition;
    }

    private static Vector3 ToWorld(Camera camera, Vector2 offset)
    {
        if (!current.Has(Option.ViewportSpace)) return Vector3.Transform(new(offset, 0), camera.Transform.Rotation);
        // Measured where the camera's line of sight is nearest to the world's middle.
        float distance = -Vector3.Dot(camera.Transform.Position, camera.Transform.Forward);
        // A camera at (0, 0, -10) that looks along (0, 0, 1) measures at distance 10. There an
        // offset of .1 in X moves it by a tenth of the picture's width.
        return camera.ViewportToWorld(new(offset.X + .5f, offset.Y + .5f, distance))
            - camera.ViewportToWorld(new(.5f, .5f, distance));
    }
}
