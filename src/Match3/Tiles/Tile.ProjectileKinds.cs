/*
 * Turns short texts of numbers into shots and back. Each kind parses its text in the constructor
 * through ReadNumbers, and ToString writes the numbers in the same order, so the result can be
 * read again. Fire gathers the values in a table and passes it to Launch with the projectile's
 * type. Texts use seconds, cells and degrees; they are converted to frames and position counts on
 * the way to Launch. StraightTriple leaves its text and its middle shot to a Straight.
 */
using System.Globalization;
using System.Numerics;
using MapDesign;

namespace Brix.Match3;

public sealed partial class Tile
{
    // What can be fired. Each kind is read from its own numbers and writes them back.
    public sealed partial class PropertyProjectile
    {
        /// <summary>
        /// The default stands in for an empty text and also sets how many numbers are needed. With
        /// "-1,0" as default, "3,0,7" gives 3 and 0 and drops the rest, while "3" alone throws.
        /// </summary>
        private static float[] ReadNumbers(string text, string otherwise)
        {
            string[] parts = (text.Length == 0 ? otherwise : text).Split(',');
            int count = otherwise.Split(',').Length;
            return parts.Length >= count ? Array.ConvertAll(parts[..count], ReadFloat)
                : throw new FormatException($"Match3: the projectile \"{text}\" needs {count} numbers.");
        }

        /// <summary>
        /// The invariant culture keeps the point as decimal sign; a decimal comma would look like
        /// the separator between two numbers.
        /// </summary>
        private static string Write(params float[] numbers) =>
            string.Join(',', numbers.Select(n => n.ToString(CultureInfo.InvariantCulture)));

        /// <summary>A drill, by its speed in cells a second.</summary>
        public sealed class Straight : IProjectile
        {
            public Vector2 move { get; private set; }

            public Straight(string text)
            {
                float[] numbers = ReadNumbers(text, "-1,0");
                move = new(numbers[0], numbers[1]);
                // Turned into position counts for a second first, then divided by the frames of a
                // second.
                var second = (Position)move;
                MoveFrame = new(second.intX / Timer.FrameCount, second.intY / Timer.FrameCount);
            }

            /// <summary>
            /// The step of a frame, as the text gave it: a new direction or speed only changes the text.
            /// </summary>
            public Position MoveFrame { get; }

            public Direction Direction
            {
                // The X axis is asked first, so (1, 1) counts as Right. Left is also the answer
                // when both are zero.
                get => move.X > 0 ? Direction.Right
                    : move.Y > 0 ? Direction.Top
                    : move.Y < 0 ? Direction.Bottom
                    : Direction.Left;
                // Speed is read from the old move before the new one is stored, so a turn keeps
                // it: (-3, 0) set to Top becomes (0, 3).
                set => move = (Vector2)Extentions.ToPosition(value) * Speed;
            }

            /// <summary>Zero is not taken, for the direction would be lost.</summary>
            public float Speed
            {
                // The sum is the length only because a drill moves along one axis: (0, -4) gives
                // 4.
                get => Math.Abs(move.X + move.Y);
                // Direction comes from the sign of the present move, so the new speed runs the
                // same way; a negative value would turn the drill round.
                set => move = value == 0 ? move : (Vector2)Extentions.ToPosition(Direction) * value;
            }

            /// <summary>Tiles with a rotation turn the drill; larger ones let it start at their far end.</summary>
            public void Fire(Object obj, Projectile.InitFlag flag)
            {
                Vector2Int start = obj.TilePosition;
                // A copy for this shot: the rotation belongs to the object fired, while MoveFrame
                // stays as it is for the next one.
                Position step = MoveFrame;
                if (obj.Tile.IsFlag(Flag.회전))
                {
                    int quarters = obj.Tile.FieldPropertyData(FieldProperty.Rotation, obj.FieldProperties);
                    step = step.RotationClockwise(quarters);
                    // The far end lies size.Y - 1 cells up before rotation and is turned with the
                    // tile. With a height of 3 the offset is (0, 2), and one quarter clockwise
                    // makes it (2, 0).
                    if (obj.Tile.GetPropertyData(Property.Name.Size) is PropertySize { size: var size })
                        start += ((Position)new Vector2Int(0, size.Y - 1)).RotationClockwise(quarters).TilePosition;
                }
                Launch(ProjectileType.Straight, obj, new() { ["id"] = NetworkID.NewID(start), ["move"] = step }, flag);
            }

            /// <summary>
            /// Writes move and not MoveFrame, so a direction or speed set later gets into the text.
            /// </summary>
            public override string ToString() => Write(move.X, move.Y);
        }

        /// <summary>A drill with one on either side.</summary>
        public sealed class StraightTriple(string text) : IProjectile
        {
            public readonly Straight straight = new(text);

            public void Fire(Object obj, Projectile.InitFlag flag)
            {
                straight.Fire(obj, flag);
                // Asked once at the object's own cell and passed to both side drills, which start
                // on neighbouring cells.
                bool covered = Breeding.OnActive(obj.TilePosition);
                foreach (int quarter in (ReadOnlySpan<int>)[-1, 1])
                {
                    // A quarter turn either way from the flight direction gives the cells beside
                    // the object: a drill to the left gets one above and one below. Both fly
                    // parallel to the middle one.
                    Vector2Int start = obj.TilePosition + straight.Direction.RotationClockwise(quarter).ToVector2Int();
                    Launch(ProjectileType.Straight, obj, new()
                    {
                        ["id"] = NetworkID.NewID(start),
                        ["move"] = straight.MoveFrame,
                        ["breeding"] = covered,
                    }, flag);
                }
            }

            public override string ToString() => straight.ToString();
        }

        /// <summary>A homing shot.</summary>
        public sealed class Target : IProjectile
        {
            /// <summary>Seconds before the flight.</summary>
            public readonly float delay;

            /// <summary>Cells a second.</summary>
            public readonly float speed;

            /// <summary>
            /// ReadNumbers returns exactly as many numbers as the default has, here two, so the
            /// pattern matches and the other branch is only there to complete the expression.
            /// </summary>
            public Target(string text) =>
                (delay, speed) = ReadNumbers(text, "0,10") is [var wait, var fly] ? (wait, fly) : default;

            /// <summary>
            /// The delay goes out in frames and the speed in position counts. The position is the
            /// object's tile, not its exact place on the field.
            /// </summary>
            public void Fire(Object obj, Projectile.InitFlag flag) => Launch(ProjectileType.Target, obj, new()
            {
                ["id"] = NetworkID.NewID(obj.TilePosition),
                ["delay"] = Frames(delay),
                ["speed"] = Position.FloatToPosition(speed),
                ["position"] = obj.TilePosition,
                ["spawnTile"] = CheckTransmute(Colors.Match._2x2),
            }, flag);

            public override string ToString() => Write(delay, speed);
        }

        /// <summary>A homing shot that flies a loop first. Radius and speed are drawn between their bounds.</summary>
        public sealed class TargetCycle : IProjectile
        {
            /// <summary>
            /// Kept as read, so that ToString gives back both bounds and not a drawn value.
            /// </summary>
            private readonly float[] numbers;
            public readonly Vector2 offset;

            /// <summary>Degrees from upwards, counter-clockwise.</summary>
            public readonly float roll;

            public readonly (float Min, float Max) radius, speed;

            public TargetCycle(string text)
            {
                // The order is offset X and Y, roll, least and greatest radius, least and greatest
                // speed. The default has equal bounds, so the radius is 2 and the speed 10 without
                // any spread.
                numbers = ReadNumbers(text, "0,0,0,2,2,10,10");
                offset = new(numbers[0], numbers[1]);
                roll = numbers[2];
                radius = (numbers[3], numbers[4]);
                speed = (numbers[5], numbers[6]);
                // Equal bounds pass. Reversed ones are refused here, when the text is read,
                // because Draw would otherwise get an end below its start.
                if (radius.Max < radius.Min || speed.Max < speed.Min)
                    throw new FormatException($"Match3: the projectile \"{text}\" has bounds in the wrong order.");
            }

            /// <summary>
            /// Radius and speed are drawn anew for each shot. The factor is pi / 180 and turns
            /// degrees into radians, so a roll of 90 becomes about 1.5708 before it is changed to
            /// position counts.
            /// </summary>
            public void Fire(Object obj, Projectile.InitFlag flag) => Launch(ProjectileType.TargetCycle, obj, new()
            {
                ["id"] = NetworkID.NewID(obj.TilePosition),
                ["position"] = obj.FieldPosition + (Position)offset,
                ["rotation"] = Position.FloatToPosition(roll * .017453292f),
                ["radius"] = Draw(radius),
                ["speed"] = Draw(speed),
                ["spawnTile"] = CheckTransmute(Colors.Match._2x2),
            }, flag);

            /// <summary>
            /// Converts the bounds to whole counts first and draws among those, so the result is an
            /// integer that needs no rounding afterwards.
            /// </summary>
            private static int Draw((float Min, float Max) range)
            {
                int start = Position.FloatToPosition(range.Min);
                return FixedRandom.Private(start, start + Position.FloatToPosition(range.Max - range.Min));
            }

            public override string ToString() => Write(numbers);
        }

        /// <summary>A colour sweep; times in seconds, speed in cells a second.</summary>
        public sealed class Rainbow : IProjectile
        {
            public readonly float delay, projectileSpeed, projectileInterval, endTime;

            public Rainbow(string text)
            {
                // By default the sweep waits 0.3 seconds, fires every 0.1 seconds at 10 cells a
                // second, and has an end time of 0.83 seconds.
                float[] numbers = ReadNumbers(text, "0.3,10,0.1,0.83");
                delay = numbers[0];
                projectileSpeed = numbers[1];
                projectileInterval = numbers[2];
                endTime = numbers[3];
            }

            /// <summary>
            /// selectColor takes the greater colour of the two swapped objects. An absent object or
            /// one without a matching tile counts as 0, so colours 0 and 3 give 3, and 0 is sent
            /// only when neither shows one.
            /// </summary>
            public void Fire(Object obj, Projectile.InitFlag flag) => Launch(ProjectileType.Rainbow, obj, new()
            {
                ["id"] = NetworkID.NewID(obj.TilePosition),
                ["startFrame"] = Frames(delay),
                ["intervalFrame"] = Frames(projectileInterval),
                ["fieldSpeed"] = Position.FloatToPosition(projectileSpeed),
                ["endFrame"] = Frames(endTime),
                ["transmute"] = CheckTransmute(Colors.Match._5),
                ["selectColor"] = Math.Max(SelectColor(Blackboard.SwapA), SelectColor(Blackboard.SwapB)),
            }, flag);

            /// <summary>The colour that a swapped object shows.</summary>
            private static int SelectColor(Object? obj) =>
                obj?.FindPrevTile(true, tile => tile.Layer == Blackboard.ColorTileLayer || tile.IsFlag(Flag.차폐))?.Color
                ?? 0;

            /// <summary>
            /// Must list the numbers in the order in which the constructor reads them.
            /// </summary>
            public override string ToString() => Write(delay, projectileSpeed, projectileInterval, endTime);
        }
    }
}
