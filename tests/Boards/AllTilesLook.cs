/*
 * Dresses the asset of AllTiles so that it can be shown. Make adds view templates, markers and a
 * spreading tile map, then gives the tiles a sprite, a template name and effects, borrowed from
 * the shipped asset where it has a matching gem or booster. Other tiles become crates: KindOf
 * names the template, Shots the effects, and the Add methods attach the components of a kind.
 * Template names are plain strings, so those in KindOf and Shots must match the ones given to the
 * builders.
 */
using System.Numerics;
using Brix;
using Brix.Kit;
using Brix.Match3;
using Engine;
using Match3Projectile;
using BoardEvent = Brix.Match3.Object.Event;

namespace Boards;

/// <summary>
/// Plain views for <see cref="AllTiles"/>: gems and boosters look like the game's own, and each blocker is a crate with
/// its sign and with the view components of its kind.
/// </summary>
public static class AllTilesLook
{
    /// <summary>
    /// Must not exceed the number of clays, as ColorOf is called for 1 up to this value.
    /// </summary>
    private const int Pieces = 6;
    private static readonly string[] clays = ["coral", "gold", "leaf", "sky", "plum", "cream"];

    /// <param name="shipped">The game's own asset, which lends its sprites and effects.</param>
    public static Manager Make(Manager shipped)
    {
        // Dress comes first because the templates it brings are kept and extended below.
        Manager all = BoardLook.Dress(AllTiles.Make());
        all.templates =
        [
            .. all.templates, Loop(), Chips(),
            Crate("Plain"), Crate("Pieces", AddPieces), Crate("Counter", AddCounter),
            Crate("IceMaker", AddIce), Crate("Thrower", AddThrow),
            Crate("Dealt", (view, crate) => view.Add(new SpritesPlacement { spriteRenderer = crate })),
        ];
        // Made from the enum itself, so a property added there gets a marker without a change
        // here.
        all.propertyObjects =
            [.. Enum.GetValues<Manager.Property>().Select(kind => new Manager.PropertyObject(kind, Marker(kind)))];
        all.tileMaps =
        [
            new(Array.Find(all.Tiles, tile => tile.Key == "~")!,
                new MapDesign.SinglePattern
                {
                    name = "Spread", tile = Content.Sprite("look/ui/tag_gold"), alphaTime = .3f,
                },
                BoardLook.Border("SpreadBorder", .3f)),
        ];

        foreach (Tile tile in all.Tiles)
        {
            // Gems are matched by colour, boosters by the shape that makes them. A tile that is no
            // booster gets the default shape from ShapeOf, so it becomes a crate only as long as
            // no shipped booster is listed under that value.
            Tile? own = tile.IsBaseColor
                ? Array.Find(shipped.Tiles, gem => gem.Color == tile.Color)
                : Array.Find(shipped.boosters, booster => booster.match == ShapeOf(all, tile)).tile;
            tile.Sprite = own?.Sprite ?? "crate";
            tile._object = own is null ? KindOf(tile) : "";
            // Shots steps in when there is no shipped counterpart or when that one has no list of
            // its own.
            tile.hierarchyObjects = [.. shipped.defaultHierarchyObjects, .. own?.hierarchyObjects ?? Shots(tile)];
        }
        return all;
    }

    /// <summary>
    /// Array.Find gives a default entry when nothing fits, so this returns the default match for
    /// pairs and blockers.
    /// </summary>
    private static Colors.Match ShapeOf(Manager all, Tile tile) =>
        Array.Find(all.boosters, booster => booster.tile == tile).match;

    /// <summary>
    /// Named keys come before the test for 내구도; the remaining tiles with that flag lose chips when
    /// damaged.
    /// </summary>
    private static Tile.HierarchyObject[] Shots(Tile tile) => tile.Key switch
    {
        "+" or "R" => [new(BoardEvent.Projectile, "DrillView")],
        "c" => [new(BoardEvent.Projectile, "Loop")],
        "x" => [new(BoardEvent.Destroy, "BlastView")],
        _ when tile.IsFlag(Tile.Flag.내구도) => [new(BoardEvent.Damage, "Chips")],
        _ => [],
    };

    /// <summary>
    /// The order of the arms matters: "N" and "F" also carry 내구도 and would otherwise be shown with
    /// pieces.
    /// </summary>
    private static string KindOf(Tile tile) => tile.Key switch
    {
        "N" => "Counter",
        "M" => "IceMaker",
        "F" => "Thrower",
        "E" => "Dealt",
        _ => tile.IsFlag(Tile.Flag.내구도) ? "Pieces" : "Plain",
    };

    /// <summary>
    /// Colours count from 1: 1 is "coral" and 6 is "cream", while 0 would be out of range.
    /// </summary>
    private static Color ColorOf(int color) => Look.Clay(clays[color - 1]).Base;

    /// <summary>A crate as large as its tile; what covers a gem or lies under one can be seen through.</summary>
    private static SceneObject Crate(string name, Action<SceneObject, SpriteRenderer>? more = null) =>
        BoardLook.Template(name, view =>
    {
        SpriteRenderer crate = view.Picture();
        Caption sign = view.Child("Sign").Add<Caption>();
        MapDesign.SpriteObject parts = view.Add<MapDesign.SpriteObject>();
        view.Add<MapDesign.ObjectSerialize>(s => s.flags = MapDesign.ObjectSerialize.FlagMask.SerializeTileSprite);
        parts.onShow.Bind(() => crate.Enabled = sign.Enabled = true);
        parts.onHide.Bind(() => crate.Enabled = sign.Enabled = false);
        // One template serves tiles of many kinds, so size, sign, alpha and order are read from
        // the current tile when a view begins, not when the template is built.
        view.Begins(() =>
        {
            Tile tile = Blackboard.Current!.Tile;
            Vector2Int size = (tile.GetPropertyData(Tile.Property.Name.Size) as Tile.PropertySize)?.size
                ?? Vector2Int.One;
            crate.Transform.LocalScale = new(size.X, size.Y, 1);
            // Moves the picture from the centre of its first cell to the centre of the whole tile:
            // size 2,2 gives an offset of .5,.5 and size 3,1 gives 1,0.
            crate.Transform.LocalPosition = new Vector3(size.X - 1, size.Y - 1, 0) / 2;
            crate.Color = Color.White.WithAlpha(tile.Layer == Blackboard.ColorTileLayer ? 1 : .45f);
            crate.SortingOrder = tile.Layer * Blackboard.LayerSortingStep;
            sign.Text = tile.Key;
        });
        // Runs last, so the additions find the shared parts of the crate already in place.
        more?.Invoke(view, crate);
    });

    private static void AddPieces(SceneObject view, SpriteRenderer crate)
    {
        // Both lists below come from this array, so the damage event at an index hides the piece
        // at that index.
        SceneObject[] pieces = [.. Enumerable.Range(1, Pieces).Select(Piece)];
        view.Add<Pizza>(pizza =>
        {
            pizza.pieces = pieces;
            pizza.onDamages = [.. pieces.Select(piece => BoardLook.Bound(() => piece.Active = false))];
        });

        SceneObject Piece(int color)
        {
            SpriteRenderer piece = view.Picture(Content.Sprite("look/ui/slider_knob"));
            piece.Color = ColorOf(color);
            // Puts the pieces in a row from x = -.3 for colour 1 to x = .7 for colour 6.
            piece.Transform.LocalPosition = new(color * .2f - .5f, -.3f, 0);
            piece.Scale(.45f);
            return piece.Object;
        }
    }

    private static void AddCounter(SceneObject view, SpriteRenderer crate)
    {
        Caption left = view.Child("Left").Add<Caption>();
        left.Transform.LocalPosition = new(.55f, -.5f, 0);
        view.Add<ColorSelecterCounter>(s => s.colorEvents =
            [.. Enumerable.Range(1, Pieces)
                .Select(color =>
                    new ColorSelecter.ColorEvent(color, BoardLook.Bound(() => left.Color = ColorOf(color))))]);
        // Undoes the enlargement by onCounterActive, so that a view used again does not begin at
        // 1.3.
        view.Get<MapDesign.Object>()!.onReleased.Bind(() => left.Scale(1));
        Counter counter = view.Add<Counter>();
        counter.onCountUpdate.Bind(text => left.Text = text);
        counter.onCounterActive.Bind(() => left.Scale(1.3f));
    }

    private static void AddIce(SceneObject view, SpriteRenderer crate)
    {
        IceMaker maker = view.Add<IceMaker>();
        // The tint lasts from the start of the making to its finish.
        maker.onMakeStart.Bind(() => crate.Color = Look.Color.Info);
        maker.onMakeFinish.Bind(() => crate.Color = Color.White);
    }

    private static void AddThrow(SceneObject view, SpriteRenderer crate)
    {
        SpriteRenderer thrown = view.Picture();
        // Disabled at first so that it does not move before a throw. It works in world space
        // because start and target are given as world positions.
        TweenPosition flight = thrown.Object.Add<TweenPosition>(t =>
        {
            t.Enabled = false;
            t.space = TweenPosition.Space.World;
        });
        ProductionFar far = view.Add(new ProductionFar { walker = thrown.Transform });
        // The flight waits until Min and then lasts for Range, so it covers just the time span it
        // is told.
        far.onTimeRange.Bind(time =>
        {
            flight.delay = time.Min;
            flight.Duration = time.Range;
        });
        far.onPosition.Bind(to =>
        {
            // The start is read at the moment of the throw, and playing from 0 lets the same tween
            // serve again for the next one.
            flight.SeValues(view.Transform.Position, to);
            flight.PlayForward(0);
        });
        far.onSprite.Bind(sprite => thrown.Sprite = sprite);
        // Without a sprite the thrown picture is invisible until the next throw sets one.
        far.onEnd.Bind(() => thrown.Sprite = null);
    }

    /// <summary>
    /// The picture is what the cycle moves, and arrival releases the view, so the effect ends
    /// itself.
    /// </summary>
    private static SceneObject Loop() => BoardLook.Template("Loop", view =>
        view.Add(new TargetCycle { walker = view.Picture(BoardLook.Art("boost_homing")).Transform })
            .onArrived.Bind(view.Get<MapDesign.Object>()!.Release));

    /// <summary>What a blocker loses to a hit that it survives.</summary>
    private static SceneObject Chips() => BoardLook.Template("Chips", view =>
    {
        SpriteRenderer blocker = view.Picture();
        // Scaled to nothing because the blocker's picture only serves the shards as their source
        // and must not be seen.
        blocker.Scale(0);
        ShardRenderer chips = view.Add(new ShardRenderer
        {
            Source = blocker,
            Count = 4,
            SortingOrder = blocker.SortingOrder,
        });
        // Takes position and sprite from the tile that was hit, so the chips look like that
        // blocker and fly from its place.
        view.Add<MapDesign.TileSerialize>(s =>
        {
            s.flag = MapDesign.TileSerialize.Flag.SpriteAlways;
            s.toTile = MapDesign.TileSerialize.ToTile.None;
            s.serializes =
            [
                new(MapDesign.TileSerialize.Property.Position, view.Transform),
                new(MapDesign.TileSerialize.Property.Sprite, chips),
            ];
        });
        // The share of the .45 seconds drives the age of the shards, and the view is released when
        // it is over.
        view.Plays(.45f, share => chips.Age = share).ThenRelease();
    });

    /// <summary>
    /// The name carries the kind, which keeps the marker templates apart.
    /// </summary>
    private static SceneObject Marker(Manager.Property kind) => BoardLook.Template("Marker" + kind, view =>
    {
        Caption name = view.Child("Name").Add<Caption>(c =>
        {
            c.Text = kind.ToString();
            c.Color = Look.Color.Gold;
        });
        name.Transform.LocalPosition = new(-.2f, -.55f, 0);
        name.Scale(.6f);
    });

    /// <summary>A word in the upper left corner of a cell.</summary>
    public sealed class Caption : Renderer
    {
        private readonly TextLayout layout = new();

        public Caption() => SortingOrder = 99;

        public string Text { get; set; } = "";
        public Color Color { get; set; } = Color.White;

        public override void Draw(DrawList list)
        {
            // Set again at each drawing, as Text may have changed since the last one.
            layout.Set(Text, Letters.Style(TextKind.Heading) with { Outline = 3, OutlineColor = Look.Color.Night0 });
            // Scales down by the pixels of a cell, so that the position and the letters below can
            // be given in pixels. The matching Pop keeps this scale from reaching what is drawn
            // next.
            list.Push(Matrix4x4.CreateScale(1 / BoardLook.CellPixels));
            list.Text(layout, new(-52, 56), Color);
            list.Pop();
        }
    }
}
