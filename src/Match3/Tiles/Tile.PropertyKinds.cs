using System.Globalization;

namespace Brix.Match3;

// The values that the property texts are read into. Each writes back the text it would be read from.
public sealed partial class Tile
{
    /// <summary>What a property's text says.</summary>
    public abstract class PropertyData
    {
        protected static int Read(string text) => int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);
        protected static int Try(string text) =>
            int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int n) ? n : 0;
        protected static float ReadFloat(string text) => StringExtention.ToFloat(text);
        protected static int Frames(float seconds) => (int)(seconds * Timer.FrameCount);

        /// <summary>The tiles of those keys; a key that there is no tile for leaves its place empty.</summary>
        protected static Tile?[] ReadTiles(string keys) =>
            Array.ConvertAll(keys.Split(','), key => Blackboard.TileDictionary.GetValueOrDefault(key));

        protected static string Keys(Tile?[] tiles) => string.Join(',', tiles.Select(tile => tile?.Key));
    }

    /// <summary>The tile covers several cells.</summary>
    public sealed class PropertySize : PropertyData
    {
        public readonly Vector2Int size;

        public PropertySize(string data)
        {
            if (data.Split(',') is [var width, var height, ..]) size = new(Read(width), Read(height));
        }

        public bool Oblong => size.X != size.Y;

        public override string ToString() => FormattableString.Invariant($"{size.X}, {size.Y}");
    }

    /// <summary>What the tile turns into when it is destroyed, and after how long.</summary>
    public sealed class PropertyTile : PropertyData, SpawnTile
    {
        public readonly float time;
        public readonly int frame;

        public PropertyTile(string data)
        {
            string[] parts = data.Split(':');
            if (parts.Length > 1) time = ReadFloat(parts[0]);
            frame = Frames(time);
            Tiles = ReadTiles(parts[parts.Length > 1 ? 1 : 0]);
        }

        public Tile?[] Tiles { get; set; }

        public override string ToString() => FormattableString.Invariant($"{time}:{Keys(Tiles)}");
    }

    /// <summary>The colour that counts a blocker down.</summary>
    public sealed class PropertyCounter(string data) : PropertyData
    {
        public readonly int color = data.Length == 0 ? 0 : Read(data);

        public override string ToString() => color.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>A blast some time after the tile's destruction, over rectangles around it.</summary>
    public sealed class PropertyExplosion : PropertyData
    {
        public readonly float time;
        public readonly Vector2Int[] extents = new Vector2Int[1];

        public PropertyExplosion(string data)
        {
            string[] parts = data.Split(',');
            time = ReadFloat(parts[0]);
            if (parts.Length < 3) return;
            extents = new Vector2Int[(parts.Length - 1) / 2];
            for (int i = 0; i < extents.Length; i++) extents[i] = new(Read(parts[2 * i + 1]), Read(parts[2 * i + 2]));
        }

        public int[] ToIndexs(Vector2Int pivot) => Extentions.ToIndexs(pivot, 0, extents);

        public override string ToString() =>
            time.ToString(CultureInfo.InvariantCulture)
                + string.Concat(extents.Select(e => FormattableString.Invariant($", {e.X}, {e.Y}")));
    }

    /// <summary>How long the destruction takes.</summary>
    public sealed class PropertyDestroyTime(string data) : PropertyData
    {
        public readonly float time = ReadFloat(data);

        public int Frame => Frames(time);

        public override string ToString() => time.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>The colours that a blocker of several colours shows, in the order it draws them.</summary>
    public sealed class PropertyColors : PropertyData
    {
        public readonly int[] colors = new int[Blackboard.BaseColorCount];

        public PropertyColors(string data)
        {
            string[] parts = data.Split(',');
            if (parts.Length > colors.Length)
                throw new FormatException($"Match3: \"{data}\" names more than {colors.Length} colours.");
            for (int i = 0;
                i < parts.Length && int.TryParse(parts[i], CultureInfo.InvariantCulture, out int color);
                i++)
                colors[i] = color;
            if (colors[0] == 0) colors[0] = 1;
        }

        public int Count => colors[^1] > 0 ? colors.Length : Array.IndexOf(colors, 0);

        public override string ToString() => string.Join(',', colors);
    }

    /// <summary>Matches of these colours beside the tile hit it.</summary>
    public sealed class PropertySolid(string data) : PropertyData
    {
        [ColorMask]
        public readonly int colorMask = Try(data);

        public bool IsMatch(int color) => (colorMask >> (color - 1) & 1) != 0;

        public override string ToString() => colorMask.ToString(CultureInfo.InvariantCulture);
    }
}
