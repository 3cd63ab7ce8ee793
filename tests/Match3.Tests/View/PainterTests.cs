/*
 * Checks which sprite is painted at which point, and how it is turned, for borders, floors and the
 * tile maps of a live board. The first tests turn a picture of cells into a map, run a painter
 * over it and write its tilemap back as text, rows from the top. The last test lets frames pass on
 * a real board to follow growth, fading and release.
 */
using Brix;
using Brix.Match3;
using Engine;
using MapDesign;
using Map = MapDesign.Tile.Map;

namespace Match3.Tests.View;

public sealed class PainterTests : ViewTest
{
    private static Sprite Art(string name) => BoardLook.Art(name);

    /// <summary>Rows from the top, "#" for a cell.</summary>
    private static Map Cells(string picture)
    {
        // The map counts cells from the bottom left, so the rows are reversed: in "##./###" the
        // indices 0 to 2 are "###".
        string[] rows = [.. picture.Split('/').Reverse()];
        return new(new(rows[0].Length, rows.Length), index =>
            rows[index / rows[0].Length][index % rows[0].Length] == '#');
    }

    /// <summary>Each point as a sign for its sprite and its clockwise turns.</summary>
    private static string Painted(ITileBase painter, int columns, int rows, Func<string, char> sign) => string.Join('/',
        Enumerable.Range(0, rows).Reverse().Select(y => string.Join(' ', Enumerable.Range(0, columns).Select(x =>
            painter.tilemap!.Tiles.TryGetValue(new(x, y), out TileData tile)
                ? $"{sign(tile.Sprite!.Name)}{tile.Turns & 3}"
                : ".."))));

    /// <summary>
    /// Border points lie on a grid twice as fine as the cells, plus one: a single cell gives 3 by 3
    /// points with corners (e), sides (l) and an empty middle.
    /// </summary>
    [Theory]
    [InlineData("#", "e0 l1 e1/l0 .. l2/e3 l3 e2")]
    [InlineData(".#/#.", ".. .. e0 l1 e1/.. .. l0 .. l2/e0 l1 x0 l3 e2/l0 .. l2 .. ../e3 l3 e2 .. ..")]
    [InlineData("#./##", "e0 l1 e1 .. ../l0 .. l2 .. ../l0 .. d1 l1 e1/l0 .. .. .. l2/e3 l3 l3 l3 e2")]
    public void TheBorderIsMadeOfFourSpritesTurned(string cells, string expected)
    {
        BorderRole border = BoardLook.Border("Border");
        Map map = Cells(cells);
        border.Initialize(map, 40);
        Assert.Equal(expected, Painted(border, 2 * map.w + 1, 2 * map.h + 1, name =>
            name.EndsWith("diagonal") ? 'x' : name.Split('_')[^1][0]));
    }

    [Fact]
    public void AFloorTakesItsSpritesInTurnAndItsConnectorsFromOneSide()
    {
        var floor = new ChessPattern
        {
            tiles = [Art("gem_red"), Art("gem_green"), Art("gem_blue")],
            connets = [new(ChessConnect.Mask.Left, Art("gem_yellow")), new(ChessConnect.Mask.All, Art("gem_white"))],
        };
        floor.Initialize(Cells("##./###"), 3);
        static char Sign(string name) => name.Split('_')[^1][0];
        // The sprite follows x + y modulo 3: red at 0,0, green at 1,0 and 0,1, blue at 2,0 and
        // 1,1.
        Assert.Equal("g0 b0 ../r0 g0 b0", Painted(floor, 3, 2, Sign));
        // Connectors sit where cells meet, so their map is one larger both ways. Yellow is given
        // for cells on the left: at 0,1 both cells lie on the right, hence two turns. White also
        // serves 2,1, where three cells meet.
        Assert.Equal(".. y3 .. ../y2 w0 w0 ../.. y1 y1 ..", Painted(floor.ConnectMap!, 4, 3, Sign));
        // One above the order 3 that the floor was given, so connectors are drawn over it.
        Assert.Equal(4, floor.ConnectMap!.tilemap!.SortingOrder);

        floor.Release();
        // A pattern without a sprite has nothing to paint and so doesn't exist even after
        // Initialize.
        var bare = new SinglePattern();
        bare.Initialize(Cells("#"), 3);
        Assert.Equal((false, false, false), (floor.Exists, floor.ConnectMap.Exists, bare.Exists));
    }

    [Fact]
    public void ATileMapGrowsAndFadesInAndGoesWithItsBoard()
    {
        Show("~../...");
        TileMap spread = Manager.Instance!.tileMaps[0];
        Assert.Equal(6, Manager.Instance.Floor!.tilemap!.Tiles.Count);
        Frames(30);
        // A lone cell has 3 by 3 border points less its middle, which makes 8. Its tile is painted
        // on the map and gets no pivot view.
        Assert.Equal((1, 8, 0),
            (spread.pattern.tilemap!.Tiles.Count, spread.border.tilemap!.Tiles.Count, Live("Pivot").Count()));

        // Index 4 on a board 3 wide is the cell 1,1, right beside the first one.
        Brix.Match3.Action.Method("TransformTiles", new ListObject { 4, "~" });
        Frames(10);
        Assert.InRange(spread.pattern.tilemap.Tiles[new(1, 1)].Color.A, .4f, .6f);
        Frames(10);
        // Two cells side by side have 5 by 3 border points, less the 3 inside, which makes 12.
        Assert.Equal((Color.White, 12),
            (spread.pattern.tilemap.Tiles[new(1, 1)].Color, spread.border.tilemap.Tiles.Count));

        Hierarchy.Instance!.Release();
        Assert.False(spread.pattern.Exists || spread.border.Exists);
    }
}
