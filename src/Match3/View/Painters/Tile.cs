using Brix;

namespace MapDesign;

/// <summary>The four quadrants around a point of the grid, as bits.</summary>
public static class Tile
{
    public const int LT = 1, RT = 2, RB = 4, LB = 8;
    public const int T = LT | RT, B = RB | LB, L = LT | LB, R = RT | RB, ALL = 15;

    /// <summary>
    /// For the lower left corner of each cell, which of the cells around it exist. Copies share their masks.
    /// </summary>
    public struct Map
    {
        public readonly int w, h;
        private int[]? masks;

        public Map(Vector2Int size, Predicate<int>? exists)
        {
            w = size.X;
            h = size.Y;
            this.exists = exists;
            masks = new int[w * h];
            if (exists is not null) Fill(exists);
        }

        /// <summary>Whether the cell of an index exists.</summary>
        public Predicate<int>? exists { get; private set; }

        public readonly void UpdateExists(bool[] flags) => Fill(index => flags[index]);

        /// <summary>The mask of a corner, those of the upper and right edge included.</summary>
        public readonly int GetTile(int x, int y) => Stores(x, y)
            ? masks![y * w + x]
            : Bits(x - 1, y, LT) | Bits(x, y - 1, RB) | Bits(x - 1, y - 1, LB);

        /// <summary>
        /// The mask of a point of the lattice of half cells: a corner, the middle of an edge or that of a cell.
        /// </summary>
        public readonly int GetTileHalfOffset(int x, int y)
        {
            if (x < 0 || y < 0 || x > 2 * w || y > 2 * h) return 0;
            int column = x / 2;
            int row = y / 2;
            return (x & 1, y & 1) switch
            {
                (0, 0) => GetTile(column, row),
                (1, 0) => Bits(column, row, T) | Bits(column, row - 1, B),
                (0, _) => Bits(column - 1, row, L) | Bits(column, row, R),
                _ => Bits(column, row, ALL),
            };
        }

        public void Release()
        {
            masks = null;
            exists = null;
        }

        private readonly bool Stores(int x, int y) => masks is not null && (uint)x < (uint)w && (uint)y < (uint)h;

        /// <summary>The bits, if the cell exists.</summary>
        private readonly int Bits(int x, int y, int bits) => Stores(x, y) && (masks![y * w + x] & RT) != 0 ? bits : 0;

        private readonly void Fill(Predicate<int> exists)
        {
            int width = w;
            for (int y = 0; y < h; y++)
                for (int x = 0; x < w; x++)
                    masks![y * w + x] = Bit(x - 1, y, LT) | Bit(x, y, RT) | Bit(x, y - 1, RB) | Bit(x - 1, y - 1, LB);

            int Bit(int x, int y, int bit) => x >= 0 && y >= 0 && exists(y * width + x) ? bit : 0;
        }
    }
}
