namespace Brix.Match3;

/// <summary>
/// Ids that tie what the board starts at a cell to the view that shows it: the cell in the low half, how many have been
/// started there in the high half.
/// </summary>
public static class NetworkID
{
    private static readonly ushort[] Counts = new ushort[ushort.MaxValue];

    public static int FromTilePosition(Vector2Int tilePosition) => (tilePosition.X + 1) << 8 | (tilePosition.Y + 1);

    public static Vector2Int ToTilePosition(int id) => new(((id & 0xFFFF) >> 8) - 1, (id & 0xFF) - 1);

    public static int NewID(Vector2Int tilePosition) => Next(FromTilePosition(tilePosition));

    /// <summary>The next id of the cell that an older id names.</summary>
    public static int NewID(int id) => Next(id & 0xFFFF);

    /// <summary>Whether the cell has had no newer id.</summary>
    public static bool CurrentID(int id) => (uint)id >> 16 >= Counts[id & 0xFFFF];

    internal static void Reset() => Array.Clear(Counts);

    private static int Next(int key) => key | ++Counts[key] << 16;
}
