/*
 * Builds the templates of the pooled views that stand in for a gem while it moves, bursts, merges
 * or hints. A builder runs once per template to add parts and closures; the closures then run at a
 * hand-out and on the tween's steps. Where a path is needed, an event writes both ends into a Way,
 * and the pose reads them from there. Timed views release themselves at the last position, while
 * hints loop until a field event ends them.
 */
using System.Numerics;
using Engine;
using MapDesign;

namespace Brix.Match3;

// What a gem does: it is swapped, springs back, bursts, gathers into a booster, hints at a move, and pays.
public static partial class BoardLook
{
    private static readonly Easing glide = new(.3f, .25f, .3f, 1);

    /// <summary>The way that a view has been told.</summary>
    private sealed class Way
    {
        public Vector3 From { get; private set; }
        public Vector3 To { get; private set; }

        public void Set(Vector3 from, Vector3 to)
        {
            From = from;
            To = to;
        }

        /// <summary>
        /// Vector3.Lerp does not clamp, so a share below 0 leads out behind From, which Bump relies
        /// on.
        /// </summary>
        public Vector3 At(float share) => Vector3.Lerp(From, To, share);
    }

    private static Way Moves(this SceneObject view)
    {
        var way = new Way();
        view.Add<TileMove>().onMove.Bind(way.Set);
        return way;
    }

    /// <summary>A gem on its way to its neighbour's cell. The one in the player's hand passes in front.</summary>
    /// <param name="along">The share of the way at each share of the time.</param>
    private static SceneObject Slide(string name, float seconds, Func<float, float> along) => Template(name, view =>
    {
        SpriteRenderer gem = view.StandIn(TileSerialize.ToTile.Hide | TileSerialize.ToTile.UpdatePosition);
        Way way = view.Moves();
        bool held = false;
        // Decided anew at each hand-out, since the captured variable outlives a single use of the
        // pooled view.
        view.Begins(() =>
        {
            held = Controller.Instance?.Dragged == Blackboard.Current!.TilePosition;
            if (held) gem.SortingOrder++;
        });
        view.Plays(Within(seconds), share =>
        {
            float gone = along(share);
            view.Transform.Position = way.At(gone);
            // Halfway, the held gem is at 1.18 and the other at .86. The clamp keeps the size at 1
            // while the share is negative, where the sine would turn the effect round.
            gem.Scale(1 + Arch(Math.Clamp(gone, 0, 1)) * (held ? .18f : -.14f));
        }).ThenRelease();
    });

    private static SceneObject Swap(Manager asset) => Slide("Swap", asset.swapTime, glide.At);

    /// <summary>
    /// Goes .85 of the way by share .4, rests until .42, then the second easing takes the same
    /// distance off again, ending where it began.
    /// </summary>
    private static SceneObject RollBack(Manager asset) => Slide("RollBack", asset.swapRollbackTime,
        share => .85f * (glide.At(Between(share, 0, .4f)) - Easing.Back.At(Between(share, .42f, 1))));

    /// <summary>
    /// At share .25 the gem is .225 of the way out, at .5 it is home, and at .75 it is .075 behind
    /// its cell, so it rocks once and settles.
    /// </summary>
    private static SceneObject Bump(Manager asset) =>
        Slide("Bump", asset.swapTime, share => .3f * Arch(share * 2) * (1 - share));

    private static SceneObject Burst() => Template("Burst", view =>
    {
        SpriteRenderer gem = view.StandIn(flag: TileSerialize.Flag.KeepSortingOrder), ring = view.Ring();
        ShardRenderer shards = view.Add(new ShardRenderer { Source = gem, SortingOrder = OverTiles - 1 });
        view.Plays(.5f, share =>
        {
            float swell = Between(share, 0, .14f), after = Between(share, .14f, 1);
            // Grows to 1.22 by share .14, then the second factor brings it to 0 by .32, .16 s in;
            // the shards start ageing as the shrinking starts.
            gem.Scale((1 + .22f * Easing.Out.At(swell)) * (1 - Easing.In.At(Between(share, .14f, .32f))));
            gem.Whiten(.6f * swell);
            ring.Spread(1.35f, Between(share, .12f, .7f));
            shards.Age = after;
        }).ThenRelease();
    });

    private static SceneObject Gather(Manager asset) => Template("Gather", view =>
    {
        SpriteRenderer gem = view.StandIn();
        Way way = view.Moves();
        // It outlasts the gem, which would show again.
        view.Plays(asset.destroyTime + 2 * Clock.DefaultStep, share =>
        {
            // The gem arrives at share .7 but is gone only at .85, so it is still seen shrinking
            // at its goal.
            view.Transform.Position = way.At(Easing.InOut.At(Between(share, 0, .7f)));
            gem.Scale(1 - Easing.In.At(Between(share, .45f, .85f)));
            gem.Whiten(.7f * share);
        }).ThenRelease();
    });

    private static SceneObject Appear(Manager asset) => Template("Appear", view =>
    {
        SpriteRenderer booster = view.StandIn(flag: TileSerialize.Flag.KeepSortingOrder),
            glow = view.Glow(), ring = view.Ring();
        view.Plays(Within(asset.appearTime), share =>
        {
            float born = Between(share, .35f, 1);
            // The size stays 0 until share .35 while the glow swells alone. The arch lifts it past
            // its final size and is back at 0 at the end.
            booster.Scale(Easing.Out.At(born) + .4f * Arch(born));
            booster.Whiten(1 - born);
            glow.Scale(2.2f * Arch(share));
            ring.Spread(2, born);
        }).ThenRelease();
    });

    private static SceneObject HintMove() => Template("HintMove", view =>
    {
        SpriteRenderer gem = view.StandIn();
        Way way = view.Moves();
        RimRenderer rim = view.Child("Rim").Add<RimRenderer>(r => r.SortingOrder = UnderTiles);
        view.Hints(beat =>
        {
            Vector3 step = way.To - way.From;
            gem.Transform.LocalPosition = step * (.13f * beat);
            rim.Transform.LocalPosition = step / 2;
            // For a step of (-1, 0) the rim is centred half a cell to the left and measures 2.02
            // by 1.02, or 2.06 by 1.06 on the beat. Without Abs, steps to the left or down would
            // shrink it.
            rim.Size = new Vector2(MathF.Abs(step.X), MathF.Abs(step.Y)) + new Vector2(1.02f + .04f * beat);
        });
    });

    private static SceneObject HintFocus() => Template("HintFocus", view =>
    {
        SpriteRenderer gem = view.StandIn();
        view.Hints(beat => gem.Scale(1 + .09f * beat));
    });

    /// <summary>Two beats and a pause, again and again, until anything happens on the board.</summary>
    private static void Hints(this SceneObject view, Action<float> pose)
    {
        // The sine runs through a full wave in the first .96 s, and squaring makes its negative
        // half a second beat. Peaks of 1 fall at shares .15 and .45; from .6 on the pose gets 0.
        view.Plays(1.6f, share => pose(MathF.Pow(Arch(2 * Between(share, 0, .6f)), 2))).flags = ITween.Flag.Loop;
        SceneEvent end = Bound(view.Get<ViewObject>()!.Release);
        view.Add<FieldEvent>(e => e.fieldEvents =
            [
                new(FieldEvent.Event.OffStay, end),
                new(FieldEvent.Event.Shuffle, end),
                new(FieldEvent.Event.DisablePlayTip, end),
            ]);
    }

    private static SceneObject GoalFlight() => Template("GoalFlight", view =>
    {
        var way = new Way();
        Flights.Flight flight = view.Add<Flights.Flight>();
        // Only prepared here, not tied to the hand-out, because the path is unknown until onPlay
        // brings it.
        PoseTween show = view.Shows(.5f, share =>
        {
            // It swings out to one side, and gets faster.
            Vector3 back = way.From + new Vector3(MathF.Sin(way.From.X * 5 + way.From.Y * 3) * 1.4f, .3f, 0);
            float gone = share * (.6f + .4f * share);
            // A quadratic curve with back as its control point: the flight bends towards it
            // without passing through it. At half the time, gone is .4.
            view.Transform.Position =
                Vector3.Lerp(Vector3.Lerp(way.From, back, gone), Vector3.Lerp(back, way.To, gone), gone);
            flight.Scale(Easing.Back.At(Between(share, 0, .3f)) * (1 - .35f * Between(share, .6f, 1)));
        }).ThenRelease();
        view.Add<Goal>(goal =>
        {
            goal.delay = .12f;
            goal.boosterCombineDelay = .12f;
        }).onPlay.Bind((from, to) =>
        {
            // The path must be set before Begin, which poses the view at once and would otherwise
            // use the path of an earlier flight.
            way.Set(from, to);
            show.Begin();
        });
        // Size 0 keeps the flight unseen between the hand-out and onPlay.
        view.Begins(() =>
        {
            flight.Tile = Blackboard.Current!.Tile;
            flight.Scale(0);
        });
    });
}
