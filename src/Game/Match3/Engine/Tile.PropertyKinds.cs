namespace Brix.Match3;

// The values that the property texts are read into.
public sealed partial class Tile
{
    /// <summary>The tile covers several cells.</summary>
    public sealed class PropertySize : PropertyData
    {
        public Vector2Int size;
    }

    /// <summary>What the tile turns into when it is destroyed.</summary>
    public sealed class PropertyTile : PropertyData, SpawnTile
    {
        public float time;
        public int frame;
        public Tile?[] Tiles { get; set; } = [];
        public Tile? Select => Tiles.Length == 1 ? Tiles[0] : Tiles[FixedRandom.Private(0, Tiles.Length)];
    }

    public sealed class PropertyCounter : PropertyData
    {
        public int color;
    }

    public sealed class PropertyExplosion : PropertyData
    {
        public float time;
        public Vector2Int[] extents = [];
        public int[] ToIndexs(Vector2Int pivot) => Extentions.ToIndexs(pivot, 0, extents);
    }

    /// <summary>Holds nothing: reading it sets the tile's destroy frames.</summary>
    public sealed class PropertyDestroyTime : PropertyData;

    public sealed class PropertyColors : PropertyData
    {
        public int[] colors = new int[6];
    }

    /// <summary>Matches of these colours beside the tile hit it.</summary>
    public sealed class PropertySolid : PropertyData
    {
        public int colorMask;
        public bool IsMatch(int color) => (colorMask >> (color - 1) & 1) != 0;
    }

    public sealed class PropertyProduction : PropertyData, SpawnTile
    {
        public enum Flag { 골타겟, 얼음땡, 원거리 }

        public Object.Event eve;
        public Flag flag;
        public float time;
        public Tile?[] Tiles { get; set; } = [];
        public Tile? Select => Tiles.Length == 1 ? Tiles[0] : Tiles[FixedRandom.Private(0, Tiles.Length)];
    }
}
