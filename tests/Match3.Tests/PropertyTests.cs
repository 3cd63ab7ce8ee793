/*
 * Checks how the text properties of a tile are parsed and what is derived from them. Most tests
 * make a Tile in memory, initialize it and read the parsed data, whose ToString gives a normal
 * form; that needs no board. Chains need a set of toy tiles, because tiles refer to each other by
 * key, and pictures need objects on a board.
 */
using Brix.Match3;
using Boards;
using Name = Brix.Match3.Tile.Property.Name;

namespace Match3.Tests;

public class PropertyTests : BoardTest
{
    // The text of a property, and the one it writes back.
    [Theory]
    [InlineData(Name.Size, "2,1", "2, 1")]
    [InlineData(Name.Size, "2", "0, 0")]
    [InlineData(Name.Transform, "1", "0:1")]
    [InlineData(Name.Transform, "0.5:1,?,2", "0.5:1,,2")]
    [InlineData(Name.Counter, "", "0")]
    [InlineData(Name.Explosion, "0.2,1,1,0,2", "0.2, 1, 1, 0, 2")]
    [InlineData(Name.Explosion, "0.2,1,0,5", "0.2, 1, 0")]
    [InlineData(Name.Explosion, "0.2", "0.2, 0, 0")]
    [InlineData(Name.Explosion, "", "0, 0, 0")]
    [InlineData(Name.DestroyTime, "", "0")]
    [InlineData(Name.SpritesPlacement, "a,b", "a,b")]
    [InlineData(Name.ColorGroup, "2,3", "2,3,0,0,0,0")]
    [InlineData(Name.ColorGroup, "0", "1,0,0,0,0,0")]
    [InlineData(Name.ColorGroup, "1,x,3", "1,0,0,0,0,0")]
    [InlineData(Name.Solid, "x", "0")]
    [InlineData(Name.Production, "", "12::0")]
    [InlineData(Name.Production, "1,2", "12:1:2,0,0,0,")]
    [InlineData(Name.Production, "12:1:2,0,0,0,", "12:1:2,0,0,0,")]
    [InlineData(Name.Production, "3:1,0.5", "12:3:1,0.5")]
    [InlineData(Name.Production, "5:1,2:2,0.5,4,0.2,1", "5:1,2:2,0.5,4,0.2,1")]
    [InlineData(Name.Projectile, "", "1,0:0,0:-1,0")]
    [InlineData(Name.Projectile, "12,1:0.5,1:0,10", "12,1:0.5,1:0,10")]
    [InlineData(Name.Projectile, "1:0,2:", "1,0:0,2:0,10")]
    [InlineData(Name.Projectile, "1,0:0,3:", "1,0:0,3:0.3,10,0.1,0.83")]
    [InlineData(Name.Projectile, "1,0:0,4:1,0,x,2,3,10,10", "1,0:0,4:1,0,0,2,3,10,10")]
    public void Properties_are_read_and_written(Name name, string text, string written)
    {
        // Initialize parses the text and fills in what is left out. A ColorGroup is padded to six
        // entries and falls back to 1 if it is 0 or holds something that is no number; a
        // projectile of kind 3 without values gets 0.3,10,0.1,0.83. A text already in written
        // form, such as "12:1:2,0,0,0,", comes back unchanged.
        Tile tile = new() { Key = "new", properties = [new(name, text)] };
        tile.Initialize(false, _ => { });
        Assert.Equal(written, tile.GetPropertyData(name)!.ToString());
    }

    /// <summary>
    /// These texts throw during Initialize and get no fallback: among them seven colours where six
    /// fit, a projectile of kind 5, and one of kind 0 with one number for its speed in place of
    /// two.
    /// </summary>
    [Theory]
    [InlineData(Name.Size, "a,b")]
    [InlineData(Name.Counter, "red")]
    [InlineData(Name.Explosion, "0.1,a,b")]
    [InlineData(Name.ColorGroup, "1,2,3,4,5,6,1")]
    [InlineData(Name.Production, "1")]
    [InlineData(Name.Projectile, "1,0:0,0")]
    [InlineData(Name.Projectile, "1,0:0,5:")]
    [InlineData(Name.Projectile, "1,0:0,0:10")]
    public void What_is_no_property_stops_the_engine(Name name, string text) =>
        Assert.Throws<FormatException>(() =>
            new Tile { Key = "new", properties = [new(name, text)] }.Initialize(false, _ => { }));

    [Fact]
    public void A_drill_keeps_its_speed_when_turned_and_its_way_when_slowed()
    {
        // Turning and slowing change the speed that is written, but MoveFrame stays as the text
        // gave it: -10 * 4096 / 60, cut to -682, to the left. The direction outlives a speed of 0,
        // so 4 comes out as "0,-4".
        var drill = new Tile.PropertyProjectile.Straight("-10,0") { Direction = MapDesign.Direction.Bottom };
        Assert.Equal("0,-10", drill.ToString());
        drill.Speed = 0;
        drill.Speed = 4;
        Assert.Equal(("0,-4", new Position(-682, 0)), (drill.ToString(), drill.MoveFrame));
    }

    [Fact]
    public void Placement_lists_have_one_order()
    {
        Tile tile = new()
        {
            Key = "new",
            flag = Brix.Match3.Tile.Flag.회전 | Brix.Match3.Tile.Flag.내구도,
            properties =
            [
                new(Name.ColorGroup, "1"), new(Name.Counter, "1"), new(Name.Size, "2,2"), new(Name.DestroyTime, "0"),
            ],
        };
        tile.Initialize(false, _ => { });
        // The order matters because a placement list holds bare numbers, told apart by their
        // place: Durability is third and gets 9. For Order the list [7] is too short, which gives
        // 0.
        Assert.Equal(Enum.GetValues<Tile.FieldProperty>(), tile.FieldProperties);
        Assert.Equal((9, 0),
            (tile.FieldPropertyData(Brix.Match3.Tile.FieldProperty.Durability, [7, 8, 9]),
                tile.FieldPropertyData(Brix.Match3.Tile.FieldProperty.Order, [7])));
        // A DestroyTime of 0 still takes one frame.
        Assert.Equal(1, tile.DestroyFrame);
    }

    [Fact]
    public void Chains_lead_through_all_that_a_tile_becomes()
    {
        Manager.Reset();
        ToyTiles.Make(
            new() { Key = "a", properties = [new(Name.Transform, "b")] },
            new() { Key = "b", properties = [new(Name.Production, "1:a,1:0")] },
            new() { Key = "c", properties = [new(Name.Transform, "c")] }).Initialize();
        // A chain starts with the tile itself and goes on to what it becomes, naming each tile
        // once. So the ring of a and b comes to an end, as does c, which becomes itself.
        Assert.Equal("a b 1", string.Join(' ', (object[])Tile("a").chainTiles));
        Assert.Equal("b a 1", string.Join(' ', (object[])Tile("b").chainTiles));
        Assert.Equal("c", string.Join(' ', (object[])Tile("c").chainTiles));
        // The result is a place in the given list, but the chain decides which: b comes before 1
        // in the chain of a, so the answer is 1 and not 0.
        Assert.Equal(1, Tile("a").ChainTileIndex([Tile("1"), Tile("b")]));
    }

    [Fact]
    public void Objects_keep_their_picture_when_they_change()
    {
        var sprites = new Tile.PropertySprites("x,y,z");
        Build("1234");
        // The three pictures are dealt out in turn, so the fourth object gets x again.
        Assert.Equal("x y z x", string.Join(' ', Enumerable.Range(0, 4).Select(x => sprites.Placement(Top(x, 0)))));
        Brix.Match3.Object old = Top(1, 0);
        // With Previous set, the new object has to show the picture of the old one. It is cleared
        // before the next board, where the dealing starts over with x.
        Blackboard.Previous = old;
        Brix.Match3.Object heir = Field.Instance!.SpawnTile(Tile("5"), null, old.FieldPosition);
        Assert.Equal("y", sprites.Placement(heir));
        Blackboard.Previous = null;
        Field.Instance.Destroy();
        Build("1");
        Assert.Equal("x", sprites.Placement(Top(0, 0)));
    }
}
