using System.Globalization;

namespace Brix;

public sealed partial class DataCurve
{
    /// <summary>
    /// A key of a curve: a view over its stored list [level, value, in angle, out angle, width, start tangent, end
    /// tangent]. The angles, in degrees, and what follows from them shape the way to the next key.
    /// </summary>
    public sealed class Key
    {
        private const float DefaultWeight = 0.333f;
        private const double Deg2Rad = 0.01745329;
        private const int Size = 7;

        private readonly ListObject item;

        public Key(ListObject item)
        {
            this.item = item;
            for (int i = 1; i < item.Count; i++)
            {
                // The double that reads the same, not the nearest one: 0.1 stays 0.1.
                if (item[i] is float value)
                    item[i] = double.Parse(value.ToString(CultureInfo.InvariantCulture), CultureInfo.InvariantCulture);
            }
            while (item.Count < Size) item.Add(0);
        }

        public Key(Key other) : this(new ListObject(other.item))
        {
        }

        public int Number { get => item.Int(0, 0); set => item[0] = value; }
        public long Long { get => item.Long(1, 0); set => item[1] = value; }
        public double Double { get => item.Double(1, 0); set => item[1] = value; }
        public float InAngle { get => item.Float(2, 0); set => item[2] = value; }
        public float OutAngle { get => item.Float(3, 0); set => item[3] = value; }
        public double w { get => item.Double(4, 0); private set => item[4] = value; }
        public double m0 { get => item.Double(5, 0); private set => item[5] = value; }
        public double m1 { get => item.Double(6, 0); private set => item[6] = value; }

        public (double X, double Y) point => (Number, Double);
        public bool IsCurve => InAngle != 0 || OutAngle != 0;

        /// <summary>
        /// Stores the value as a double whatever the kind; <see cref="UpdateValue"/> gives it the kind's form.
        /// </summary>
        public void SetValue(INumerics.Type type, double value) => Double = value;

        public void UpdateValue(INumerics.Type type)
        {
            if (IsLong(type)) Long = Long;
            else Double = Double;
        }

        /// <summary>
        /// Reads what evaluation will read, so that a number too wide for its place fails with its table.
        /// </summary>
        internal void Check(INumerics.Type type)
        {
            _ = Number;
            if (type is < INumerics.Type.Int128 or > INumerics.Type.Double) _ = Long;
        }

        /// <summary>Works out the way to the next key, when this one has angles.</summary>
        public void SetCurve(Key next)
        {
            if (!IsCurve) return;
            w = (double)next.Number - Number;
            m0 = Tangent(OutAngle);
            m1 = Tangent(InAngle);
        }

        public ListObject ToList(INumerics.Type type)
        {
            var list = new ListObject(4) { Number, IsLong(type) ? (object)Long : Double };
            if (IsCurve) list.AddRange([InAngle, OutAngle]);
            return list;
        }

        internal double Line(Key next, int number) =>
            Double + ((double)number - Number) * (next.Double - Double) / ((double)next.Number - Number);

        /// <summary>The line, walked at a pace that begins and ends with the two tangents.</summary>
        internal double Ease(Key next, int number)
        {
            (double x0, double y0) = point;
            (double x1, double y1) = next.point;
            double t = (number - x0) / w;
            double t2 = t * t, t3 = t2 * t;
            double x = (2 * t3 - 3 * t2 + 1) * x0 + (t3 - 2 * t2 + t) * m0 + (3 * t2 - 2 * t3) * x1 + (t3 - t2) * m1;
            return y0 + (y1 - y0) * (x - x0) / w;
        }

        private double Tangent(float angle)
        {
            if (!(Math.Abs(angle) < 45))
                throw new FormatException(
                    $"The angle {angle} of the curve key at {Number} must lie between -45 and 45 degrees.");
            double radians = angle * Deg2Rad;
            double slope = (Math.Sin(radians) + Math.Cos(radians)) / (Math.Cos(radians) - Math.Sin(radians));
            return w * Math.Pow(slope, DefaultWeight);
        }

        private static bool IsLong(INumerics.Type type) => type <= INumerics.Type.Long;
    }
}
