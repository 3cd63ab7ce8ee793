/*
 * Follows the views of tiles through play: what they show, which effects they start, and that
 * nothing stays behind. A test builds a board with Show, acts on it with hits, swaps or direct
 * calls, lets frames pass and then looks at the live views by name. Effects run over several
 * frames, so the number of frames before a check is part of the test. StandIn builds an effect
 * that takes over the picture or position of a tile.
 */
using System.Numerics;
using Brix;
using Brix.Match3;
using Engine;
using Boards;
using static MapDesign.Extention;
using ToTile = MapDesign.TileSerialize.ToTile;

namespace Match3.Tests.View;

public sealed class TileViewTests : ViewTest
{
    [Fact]
    public void EveryKindOfTileIsPlayedWithItsViewsAndLeavesNoneBehind()
    {
        foreach (TestLevel level in TestLevel.All)
        {
            FixedRandom.Seed(3);
            SceneObject root = Show(level.Make(new(3)));
            var random = new SeededRandom(3);
            // Replaces the null drop that Show sets, so new tiles keep entering and their views
            // are tested too.
            Field.Instance!.DropTile = () => level.DropTiles[random.Next(0, level.DropTiles.Length)];
            for (int i = 0; i < 30; i++)
            {
                Vector2Int a = new(random.Next(0, Field.Width), random.Next(0, Field.Height));
                Field.SwapResult swap = Field.Instance.SwapBegin(a, a + new Vector2Int(1, 0), forceMove: false);
                Frames(swap.swapFrame);
                // A swap of 0 frames has nothing to finish. The neighbour of a cell in the last
                // column, for instance, lies off the board.
                if (swap.swapFrame > 0) Field.Instance.SwapEnd(swap);
                Hit(random.Next(0, Field.Width), a.Y, frames: 10);
            }
            // Waits for 40 frozen frames in a row; a single busy frame starts the count again, so
            // a short pause between two chains doesn't pass for rest. The limit turns an endless
            // board into a failure with its name.
            for (int calm = 0, waited = 0; calm < 40; calm = Blackboard.IsFreeze ? calm + 1 : 0)
            {
                Assert.True(waited++ < 20_000, $"{level.Name} doesn't come to rest.");
                Frames(1);
            }

            // Names of views that belong to standing tiles. Whatever else is live at rest is an
            // effect that was not given back, so a new lasting view has to be added here.
            string[] standing = ["Pivot", "Tile", "Plain", "Pieces", "Counter", "IceMaker", "Thrower", "Dealt"];
            Assert.DoesNotContain(MapDesign.Objects.Live, view =>
                !standing.Contains(view.Object.Name) && !view.Object.Name.StartsWith("Marker"));
            Assert.All(PivotObject.ObjectPivots, pair =>
                Assert.Equal((Vector3)pair.Key.FieldPosition, pair.Value.Transform.Position));
            // A pivot whose object is no longer on the board would be a view that outlived its
            // tile.
            Assert.All(PivotObject.ObjectPivots.Keys, obj => Assert.Contains(obj, Field.Instance.Objects));
            root.Get<Hierarchy>()!.Release();
            root.DestroyNow();
            // Checked inside the loop, so that a leak is found at the level that caused it and
            // doesn't spoil the next.
            Assert.Empty(MapDesign.Objects.Live);
        }
    }

    [Fact]
    public void ATileShowsAgainWhenItsLastStandInHasGoneOrItTurnsIntoAnother()
    {
        Show("12");
        TileObject view = ViewAt(0, 0);
        MapDesign.Object first = StandIn(view, ToTile.Hide),
            second = StandIn(view, ToTile.Hide | ToTile.UpdatePosition);
        second.Transform.Position = new(3, 3, 0);
        first.Release();
        Frames(1);
        Assert.Equal((false, new(.5f, .5f, 0)), (view.Show, view.pivot.Position));

        Brix.Match3.Action.Method("TransformTiles", new ListObject { 0, "3" });
        Frames(1);
        Assert.Same(view, ViewAt(0, 0));
        Assert.Equal((true, new(3, 3, 0), BoardLook.Art("gem_green")),
            (view.Show, view.pivot.Position, view.shareSprite));

        StandIn(view, ToTile.UpdatePosition).Transform.Position = new(1, 2, 0);
        Frames(1);
        Assert.Equal((true, new(1, 2, 0)), (view.Show, view.pivot.Position));
    }

    [Fact]
    public void AStandInOfSeveralPartsIsACopyThatGoesWithItsEffect()
    {
        Show("X");
        MapDesign.Object effect = StandIn(ViewAt(0, 0), ToTile.Hide);
        // The hidden original comes first and the visible copy second. Releasing the effect
        // removes the copy and shows the original again.
        Assert.Equal([false, true], Live("Plain").Select(view => view.Object.Get<MapDesign.SpriteObject>()!.Show));
        effect.Release();
        Assert.True(Assert.Single(Live("Plain")).Object.Get<MapDesign.SpriteObject>()!.Show);
    }

    [Fact]
    public void ABlockerThatSurvivesAHitStaysAndLosesChipsOfItsOwnPicture()
    {
        DictionaryObject level = BoardText.Level("D");
        // The extra 2 lets the blocker outlast a single hit, so its view must still be there next
        // to the chips.
        level.Cell(0, 0).List("tiles", true).Add(new ListObject { 2 });
        Show(level);
        Hit(0, 0);
        MapDesign.Object chips = Assert.Single(Live("Chips"));
        Assert.Equal((true, BoardLook.Art("crate"), new(.5f, .5f, 0)),
            (ViewAt(0, 0).Show, chips.Object.Get<ShardRenderer>()!.Source.Sprite, chips.Transform.Position));
        Frames(30);
        Assert.Empty(Live("Chips"));
    }

    [Fact]
    public void TwoBoostersWhirlOverWhatTheyMakeTogether()
    {
        Show("12");
        Blackboard.OnCombine(Top(0, 0), Top(1, 0));
        Assert.Single(Live("PairView"));
        Frames(40);
        Assert.Empty(Live("PairView"));
    }

    [Fact]
    public void AWaveShakesLooseTilesByTheirDistance()
    {
        // The wave starts at 0,0 and fades by 1 - distance / 3: .67 one cell away, .33 two away, 0
        // at three, and .53 at 1,1, where the distance is 1.41. X is not loose and stays at 0, as
        // does the tile at the source.
        Show("X234/1561");
        Blackboard.Current = Top(0, 0);
        ShockWave wave = new SceneObject("Wave").Add<ShockWave>();
        wave.Shock();
        float Shaken(int x, int y) => MathF.Round(new Vector2(Value(x, y, "WaveX"), Value(x, y, "WaveY")).Length(), 2);
        float Value(int x, int y, string name) => ViewAt(x, y)._animator.Parameter(name).Value;
        Assert.Equal([0, .67f, .33f, 0, 0, .53f],
            [Shaken(0, 0), Shaken(1, 0), Shaken(2, 0), Shaken(3, 0), Shaken(0, 1), Shaken(1, 1)]);
        Frames(5);
        // The tile to the right of the source is pushed further right, away from it.
        Assert.True(ViewAt(1, 0).Transform.LocalPosition.X > 0);
    }

    [Fact]
    public void AGemLandsWithASquashAndGetsItsShapeBack()
    {
        Show("1/2");
        // Fetched before the hit, because the tile falls to 0,0 and could not be found at 0,1
        // afterwards.
        TileObject view = ViewAt(0, 1);
        Hit(0, 0);
        List<float> heights = [];
        // The height is noted before each frame passes, so the squash is caught wherever it falls
        // within the 60 frames.
        for (int i = 0; i < 60; i++, Frames(1)) heights.Add(view.Transform.LocalScale.Y);
        Assert.True(heights.Min() < .85f);
        Assert.Equal(1, heights[^1], 3);
    }

    /// <summary>
    /// Pieces go from the lowest index: 3 left shows 0, 1 and 2, then 1 and 2. The mask 0b110
    /// starts with pieces 1 and 2, and a hit leaves 2.
    /// </summary>
    [Theory]
    [InlineData("D", new[] { 3 }, "012", "12")]
    [InlineData("P", new[] { 2, 0b110 }, "12", "2")]
    public void PiecesShowWhatABlockerHasLeft(string tile, int[] placement, string before, string after)
    {
        DictionaryObject level = BoardText.Level(tile);
        level.Cell(0, 0).List("tiles", true).Add(new ListObject(placement.Cast<object>()));
        Show(level);
        Pizza pizza = Live("Pieces").Single().Object.Get<Pizza>()!;
        string Left() => string.Concat(pizza.pieces.Index().Where(piece => piece.Item.Active).Select(piece =>
            piece.Index));
        Assert.Equal(before, Left());
        Hit(0, 0);
        Assert.Equal(after, Left());
    }

    [Fact]
    public void ACounterTellsEachHitAndItsEndOnce()
    {
        DictionaryObject level = BoardText.Level("N121");
        level.Cell(0, 0).List("tiles", true).Add(new ListObject { 2, 0 });
        Show(level);
        Counter counter = Live("Counter").Single().Object.Get<Counter>()!;
        List<string> told = [];
        counter.onCountUpdate.Add(told.Add);
        counter.onDestroy.Add(() => told.Add("end"));
        Hit(1, 0);
        Hit(2, 0);
        Hit(3, 0, frames: 60);
        // Three hits on other cells bring a count of 2 down to 0. The end is told before the last
        // number, and nothing is told twice.
        Assert.Equal(["1", "end", "0"], told);
    }

    [Fact]
    public void MarkersTurnWithTheirCellsGravity()
    {
        DictionaryObject level = BoardText.Level("1 2 3", "v ^ <");
        foreach (int x in (int[])[0, 2, 4]) level.Cell(x, 0)["properties"] = new ListObject { "Break" };
        Show(level);
        // Down is the unturned marker, up is half a turn, and left is 270 degrees, a quarter turn
        // clockwise.
        Assert.Equal([(.5f, 0), (2.5f, 180), (4.5f, 270)],
            Live("MarkerBreak").Select(marker =>
                (marker.Transform.Position.X, MathF.Round(marker.Transform.EulerAngles.Z))));
    }

    [Fact]
    public void ADrillKeepsTheBoardBusyUntilItIsOutOfSightAndASweepMarksEachCellUntilItsEnd()
    {
        Show("-../XXX/@11/121");
        Hit(0, 3, frames: 25);
        // The drill is already past the right edge of the board, more than a cell outside, and
        // must still keep the board from freezing.
        Assert.Contains(Live("DrillView"), drill => drill.Transform.Position.X > Field.Width + 1);
        Assert.False(Blackboard.IsFreeze);
        Frames(60);
        Assert.Equal((true, 0), (Blackboard.IsFreeze, Live("DrillView").Count()));

        Hit(0, 1);
        int most = 0;
        for (int i = 0; i < 150; i++, Frames(1)) most = Math.Max(most, Live("SweepMarker").Count());
        // The board holds four tiles of 1, more than of any other colour, so four markers stand at
        // once when the sweep has reached them all.
        Assert.Equal((4, 0, true), (most, Live("SweepMarker").Count(), Blackboard.IsFreeze));
    }

    private static MapDesign.Object StandIn(TileObject tile, ToTile toTile)
    {
        SceneObject template =
            BoardLook.Template("Probe", view => view.Add<MapDesign.TileSerialize>(s =>
            {
                s.toTile = toTile;
                s.serializes = [new(MapDesign.TileSerialize.Property.Position, view.Transform),
                    new(MapDesign.TileSerialize.Property.Sprite, view.Picture())];
            }));
        template.InitializePool(new("Shelf"));
        // DequeuePool isn't told which tile is meant; the effect can find it only through these
        // two statics, so both must be set before the call.
        MapDesign.Blackboard.current = tile;
        Blackboard.Current = tile.fieldObject;
        return template.DequeuePool(Hierarchy.EffectPivot, default, -1);
    }
}
