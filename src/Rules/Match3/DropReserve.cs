namespace Brix.Server;

/// <summary>
/// Tiles drawn ahead, so that the ones the device drops are the ones the server expects. They are kept as text between
/// calls, from the start of a game to its end.
/// </summary>
internal sealed class DropReserve
{
    public const int MaxDropTile = 200;

    private const string Key = "ReserveDropTiles", Used = "UsedDropTile";

    private readonly ISocket socket;
    private readonly ListObject tiles;
    private long used;

    private DropReserve(ISocket socket, ListObject tiles, long used)
    {
        this.socket = socket;
        this.tiles = tiles;
        this.used = used;
    }

    public static DropReserve New(ISocket socket) => new(socket, [], 0);

    public static DropReserve Load(ISocket socket)
    {
        ListObject tiles = Read(socket.TempGet(Key));
        Hack.Check(tiles.Count > 0, "드랍타일 에러!!");
        return new(socket, tiles, socket.User.Dictionary("매치3", true).Long(Used, 0));
    }

    public static void Forget(ISocket socket) => socket.TempSet(Key, null);

    /// <summary>The tile that has to drop next; after the last one the first follows again.</summary>
    public long Next() => tiles.Long((int)(used++ % tiles.Count), 0);

    /// <summary>Draws new tiles for those used up, and hands out the reserve for the next calls.</summary>
    public ListObject Renew()
    {
        tiles.RemoveRange(0, (int)Math.Min(used, tiles.Count));
        ListReader choice = socket.Table("Match3").List("DropTiles");
        while (tiles.Count < MaxDropTile) tiles.Add(choice.Long(socket.Random(0, choice.Count), 0));
        used = 0;
        socket.User.Dictionary("매치3", true).Set(Used, 0L);
        socket.TempSet(Key, $"[{string.Join(',', tiles)}]");
        return tiles;
    }

    /// <summary>
    /// PERF: the list is read with every swap, and a JSON reader takes ten times as long. It holds tile numbers, so
    /// only digits and commas.
    /// </summary>
    private static ListObject Read(string text)
    {
        var tiles = new ListObject(MaxDropTile);
        if (text.Length <= "[]".Length) return tiles;
        long tile = 0;
        foreach (char c in text.AsSpan(1))
        {
            if (char.IsAsciiDigit(c))
            {
                tile = tile * 10 + (c - '0');
                continue;
            }
            tiles.Add(tile);
            tile = 0;
        }
        return tiles;
    }
}
