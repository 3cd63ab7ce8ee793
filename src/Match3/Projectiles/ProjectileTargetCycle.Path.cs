using System.Numerics;

namespace Brix.Match3;

public sealed partial class ProjectileTargetCycle
{
    /// <summary>
    /// An arc that begins away from the target and a tangent that ends there. Angles are computed in double precision:
    /// their last digit differs between machines, and the flight time must not.
    /// </summary>
    public readonly struct Path
    {
        private const float SmallSquare = 1e-15f, Ahead = .01f;

        public readonly Vector2 forward, position, intersection, intersectionForward, cycleCenter, target;

        /// <summary>The angle flown on the circle; positive turns counter-clockwise.</summary>
        public readonly float angle;

        public readonly float circumference;
        public readonly float distance;

        public Path(Vector2 position, Vector2 forward, float radius, Vector2 target)
        {
            this.position = position;
            this.forward = forward;
            this.target = target;
            Vector2 right = new(forward.Y, -forward.X);
            bool side = Vector2.Dot(target - position, right) >= 0;
            // The circle lies on the far side of the target, so the target is never inside.
            cycleCenter = side ? position - right * radius : position + right * radius;
            Vector2 back = Unit(cycleCenter - target, out float away);
            float opening = away == 0 ? 0 : (float)Math.Asin(Math.Min(radius / away, 1));
            Vector2 ray = Rotate(back, side ? opening : -opening);
            intersection = target + ray * Math.Max(0, Vector2.Dot(cycleCenter - target, ray));

            double turn = Angle(position - cycleCenter, intersection - cycleCenter);
            if (Vector2.Dot(forward, intersection - position) <= Ahead) turn = 2 * Math.PI - turn;
            circumference = (float)(radius * turn);
            intersectionForward = Unit(target - intersection, out float straight);
            distance = straight + circumference;
            angle = (float)(side ? turn : -turn);
        }

        public (Vector2 Position, Vector2 Forward) Get(float t)
        {
            float arc = distance == 0 ? 0 : circumference / distance;
            if (t <= arc && arc > 0)
            {
                float flown = t / arc * angle;
                return (cycleCenter + Rotate(position - cycleCenter, flown), Rotate(forward, flown));
            }
            float share = arc < 1 ? Math.Clamp((t - arc) / (1 - arc), 0, 1) : 1;
            return (intersection + (target - intersection) * share, intersectionForward);
        }

        /// <summary>Turns counter-clockwise.</summary>
        public static Vector2 Rotate(Vector2 v, float radians)
        {
            (double sin, double cos) = Math.SinCos(radians);
            return new((float)(v.X * cos - v.Y * sin), (float)(v.X * sin + v.Y * cos));
        }

        private static Vector2 Unit(Vector2 v, out float length)
        {
            length = v.Length();
            return length == 0 ? Vector2.Zero : v / length;
        }

        private static double Angle(Vector2 a, Vector2 b)
        {
            double square = Math.Sqrt((double)a.LengthSquared() * b.LengthSquared());
            return square < SmallSquare ? 0 : Math.Acos(Math.Clamp(Vector2.Dot(a, b) / square, -1, 1));
        }
    }
}
