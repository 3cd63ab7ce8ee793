using MapDesign;

namespace Brix.Match3;

public static partial class Colors
{
    /// <summary>The runs of one colour around a cell, the shape they make and the cells they take.</summary>
    public struct Combination
    {
        public readonly int index;

        /// <summary>Lengths of the runs to the left, above, to the right and below, without the cell itself.</summary>
        public int l, t, r, b;

        /// <summary>The corner that closes a square; -1 when none was looked for.</summary>
        public int another = -1;

        public Match match;
        private int[]? indexes;

        internal Combination(Vector2Int pivot) => index = pivot.Y * Field.Width + pivot.X;

        public Combination(Vector2Int pivot, int color) : this(pivot, color, Direction8W.Max) { }

        /// <summary>Measures the colour as if it had just come into the cell in that direction.</summary>
        public Combination(Vector2Int pivot, int color, Direction8W move) : this(pivot)
        {
            if (color == 0) return;
            Measure(color, move);
            match = Classify(color);
            if (match is Match.None or Match._2x2 or Match._3x3) return;
            if (l + r <= 1) l = r = 0;
            if (t + b <= 1) t = b = 0;
        }

        /// <summary>
        /// The matched cells: the measured one, then the arms outward, left, up, right, down, then the square's corner.
        /// </summary>
        public int[] Indexes =>
            indexes ??= match == Match.None ? [] : match == Match._2x2 ? [.. Cells(), another] : [.. Cells()];

        internal void Measure(int color, Direction8W move)
        {
            int width = Field.Width, x = index % width, y = index / width;
            if (move != Direction8W.Right) l = Run(color, -1, x);
            if (move != Direction8W.Left) r = Run(color, 1, width - 1 - x);
            if (move != Direction8W.Top) b = Run(color, -width, y);
            if (move != Direction8W.Bottom) t = Run(color, width, Field.Height - 1 - y);
        }

        private readonly int Run(int color, int step, int room)
        {
            int n = 0;
            while (n < room && current[index + (n + 1) * step] == color) n++;
            return n;
        }

        private Match Classify(int color)
        {
            int h = l + r + 1, v = t + b + 1;
            if (h <= 2 && v <= 2) return h == 2 && v == 2 && Cacl2x2(color) ? Match._2x2 : Match.None;
            if (h >= 5 || v >= 5) return Match._5;
            if (h >= 3 && v >= 3) return Match._3x3;
            if (h == 4) return Match._4x1;
            if (v == 4) return Match._1x4;
            return h + v == 5 && Cacl2x2(color) ? Match._2x2 : Match._3;
        }

        /// <summary>Whether a corner between two arms closes a square.</summary>
        public bool Cacl2x2(int color)
        {
            int width = Field.Width;
            return Corner(l, t, width - 1, color) || Corner(r, t, width + 1, color)
                || Corner(r, b, 1 - width, color) || Corner(l, b, -1 - width, color);
        }

        private bool Corner(int one, int other, int step, int color)
        {
            if (one == 0 || other == 0) return false;
            another = index + step;
            return current[another] == color;
        }

        /// <summary>
        /// Where the booster goes when nobody moved a tile there: the crossing, else the middle. -1 when no cell can
        /// hold it.
        /// </summary>
        public int CaclDefaultPivot()
        {
            int candidate = index;
            bool level = l + r > 0, upright = t + b > 0;
            if (match == Match._2x2 || match is not (Match.None or Match._3x3) && level != upright)
                candidate += (l + r) / 2 - l + ((t + b) / 2 - b) * Field.Width;
            if (CheckPivot(candidate)) return candidate;
            int first = Array.FindIndex(Indexes, CheckPivot);
            return first < 0 ? -1 : Indexes[first];
        }

        /// <summary>Whether the cell's top object can turn into a booster.</summary>
        public static bool CheckPivot(int index) =>
            Field.Cells[index]?.TopObject is { Tile: var tile }
                && (tile.Layer == Blackboard.ColorTileLayer || tile.IsFlag(Tile.Flag.동반자살));

        internal readonly IEnumerable<int> Cells()
        {
            int[] cells = new int[1 + l + t + r + b];
            int n = 0, width = Field.Width;
            cells[n++] = index;
            foreach ((int length, int step) in (ReadOnlySpan<(int, int)>)[(l, -1), (t, width), (r, 1), (b, -width)])
                for (int i = 1; i <= length; i++) cells[n++] = index + i * step;
            return cells;
        }
    }
}
