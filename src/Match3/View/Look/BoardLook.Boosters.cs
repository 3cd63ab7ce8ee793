/*
 * Builds the view templates for booster effects: drill, bomb, homing bird, sweeping wheel with its
 * charge, bolts and markers, and a swapped pair. Each method hands Template a builder that adds
 * renderers and the callbacks that pose them, mostly from a share running from 0 to 1. What must
 * last between frames sits in locals that those callbacks capture. Short effects release their
 * view when their tween ends, while the drill, bird and wheel wait for an event of their Drill,
 * TargetFlight or Rainbow component.
 */
using System.Numerics;
using Engine;
using MapDesign;
using Match3Projectile;

namespace Brix.Match3;

// What boosters show when they go off, alone and in pairs.
public static partial class BoardLook
{
    private static SceneObject DrillView() => Template("DrillView", view =>
    {
        SpriteRenderer head = view.Picture(Art("boost_line_h"), OverTiles + 3);
        SpriteRenderer[] trails = [view.Glow(), view.Glow(), view.Glow()];
        view.Sounds("line");
        view.Plays(.2f, share =>
        {
            head.Transform.LocalScale = new(.7f + .5f * share, .85f, 1);
            for (int i = 0; i < trails.Length; i++)
            {
                // Later trails are longer and thinner: at share 1 the scales are 1.4 by 1.3, 2.8
                // by 1 and 4.2 by .7. Each is moved back by .3 of its length, so that it drags
                // behind the head.
                float length = (1 + i) * (.4f + share);
                trails[i].Transform.LocalScale = new(length, 1.3f - .3f * i, 1);
                trails[i].Transform.LocalPosition = new(-length * .3f, 0, 0);
            }
        });

        // The trail follows the drill out of the picture.
        PoseTween end = view.Shows(.15f, Vanish).ThenRelease();
        // The fade leaves everything at zero opacity, so a view that begins has to be made opaque
        // again.
        view.Begins(() => Vanish(0));
        Drill drill = view.Add<Drill>();
        drill.onOffScreen.Bind(end.Begin);
        drill.onCollisionBlock.Bind(end.Begin);

        void Vanish(float share)
        {
            head.Fade(1 - share);
            foreach (SpriteRenderer trail in trails) trail.Fade(1 - share);
        }
    });

    private static SceneObject BlastView() => Template("BlastView", view =>
    {
        // The fuse is given as a share of the whole tween: .1 of .6 seconds is one sixth.
        const float seconds = .6f, fuse = .1f / seconds;
        SpriteRenderer bomb = view.StandIn(flag: TileSerialize.Flag.KeepSortingOrder);
        SpriteRenderer glow = view.Glow(), outer = view.Ring(), inner = view.Ring();
        EffectRenderer star = view.Spark("hit", 3.6f);
        ShockWave wave = view.Add<ShockWave>(w =>
        {
            w.radius = 5;
            w.power = new(.3f, 2);
        });
        // Lives outside the per-frame callback so that star and shock wave go off once; Begins
        // clears it, or a further showing would have neither.
        bool burnt = false;
        view.Sounds("blast");
        view.Begins(() => burnt = star.Enabled = false);
        view.Plays(seconds, share =>
        {
            // The two phases follow each other: swell runs during the fuse, after from there to
            // the end. At .35 seconds swell is 1 and after is .5.
            float swell = Between(share, 0, fuse), after = Between(share, fuse, 1);
            bomb.Scale(after > 0 ? 0 : 1 + .6f * swell);
            bomb.Whiten(swell);
            glow.Scale(2 * swell + 5 * Easing.Out.At(after));
            glow.Fade(1 - after);
            outer.Spread(6.4f, after);
            inner.Spread(4, Between(after, .1f, .8f));
            // Waits for the first frame past the fuse, then blocks all later ones.
            if (burnt || after == 0) return;
            burnt = true;
            star.Play();
            wave.Shock();
        }).ThenRelease();
    });

    private static SceneObject HomingView() => Template("HomingView", view =>
    {
        // Shared between the callbacks: onMove fills in both ends of the flight, and the tween
        // reads them in each frame.
        var way = new Way();
        SpriteRenderer glow = view.Glow(), bird = view.Picture(Art("boost_homing"), OverTiles + 3), aim = view.Ring();
        PoseTween show = view.Plays(1, share =>
        {
            // The weights .6 and .4 add up to 1, so the bird is exactly at its target when both
            // easings reach 1. The sideways swerve shrinks with 1 - gone and is zero there too.
            float gone = Easing.In.At(share) * .6f + Easing.InOut.At(share) * .4f,
                side = way.To.X < way.From.X ? -1 : 1;
            view.Transform.Position = way.At(gone) + new Vector3(-side * .5f, .8f, 0) * (Arch(share) * (1 - gone));
            bird.FlipX = side < 0;
            bird.Turn(side * (25 - 60 * gone) + 8 * MathF.Sin(share * 30));
            bird.Scale(1 + .5f * Arch(share));
            glow.Scale(1.6f * Arch(share));
            // Set in world coordinates after the view has moved, so that the ring stays on the
            // target while the bird travels.
            aim.Transform.Position = way.To;
            aim.Scale(1.5f - .75f * Easing.Out.At(share));
            aim.Fade(Between(share, 0, .3f));
        });
        view.Sounds("homing");
        TargetFlight shot = view.Add<TargetFlight>();
        shot.onMove.Bind(way.Set);
        // The 1 second above only holds until the real flight time arrives; one fixed step is the
        // least, so the duration is never zero.
        shot.onDuration.Bind(seconds => show.Duration = MathF.Max(seconds, Clock.FixedStep));
        shot.onArrived.Bind(view.Get<ViewObject>()!.Release);
    });

    /// <summary>In place of the burst, for a pinwheel stays while it sweeps.</summary>
    private static SceneObject SweepCharge() => Template("SweepCharge", view =>
    {
        SpriteRenderer ring = view.Ring();
        // Reads the current object as the view begins, so Blackboard.Current must be set by then.
        view.Begins(() => view.Transform.Position = (Vector3)Blackboard.Current!.FieldPosition);
        view.Plays(.4f, share => ring.Spread(3, share)).ThenRelease();
    });

    private static SceneObject SweepView()
    {
        // Made before the wheel because its Rainbow component takes both: the bolt as projectile,
        // the marker as transmute.
        SceneObject bolt = SweepBolt(), marker = SweepMarker();
        return Template("SweepView", view =>
        {
            SpriteRenderer wheel = view.StandIn(flag: TileSerialize.Flag.KeepSortingOrder);
            SpriteRenderer glow = view.Glow(OverTiles - 1), ring = view.Ring();
            ShardRenderer shards =
                view.Add(new ShardRenderer
                {
                    Source = wheel,
                    Count = 10,
                    Reach = 2,
                    SortingOrder = OverTiles,
                });
            view.Sounds("sweep");
            // A whole turn each .4 seconds; the angles at share 0 and 1 look the same, so the loop
            // has no visible jump.
            view.Plays(.4f, share => wheel.Turn(-360 * share)).flags = ITween.Flag.Loop;
            view.Plays(.25f, share => Pose(Easing.Back.At(share), 0));
            // Starts only on Rainbow's onEnd. It goes on from the pose in which the rise ended,
            // risen 1 and burst 0.
            PoseTween end = view.Shows(.5f, share => Pose(1, share)).ThenRelease();
            view.Add(new Rainbow { projectile = bolt.Get<ProjectileTween>()!, transmute = marker }).onEnd
                .Bind(end.Begin);

            void Pose(float risen, float burst)
            {
                // Wheel and glow shrink away in the first .3 of the burst, .15 of its .5 seconds,
                // while ring and shards use all of it.
                float left = 1 - Easing.In.At(Between(burst, 0, .3f));
                wheel.Scale((1 + .4f * risen) * left);
                glow.Scale(2.6f * risen * left);
                ring.Spread(5, burst);
                shards.Age = burst;
            }
        });
    }

    private static SceneObject SweepBolt() => Template("SweepBolt", view =>
    {
        view.Glow().Transform.LocalScale = new(1.8f, .7f, 1);
        view.Begins(view.Spark("bolt", 1.3f).Play);
        // Added disabled, so that it does not move the bolt before ProjectileTween makes use of
        // it.
        TweenPosition tween = view.Add<TweenPosition>(t => t.Enabled = false);
        view.Add(new ProjectileTween { tween = tween, speed = 30, durationRange = new(.06f, .14f) })
            .onArrived.Bind(_ => view.Get<ViewObject>()!.Release());
    });

    private static SceneObject SweepMarker() => Template("SweepMarker", view =>
    {
        SpriteRenderer glow = view.Glow(), ring = view.Ring(UnderTiles);
        view.Plays(.25f, share =>
        {
            // Nothing shows for the first .3 of the tween, .075 seconds. The tween does not
            // release the view, so the marker stays at its full size afterwards.
            float lit = Between(share, .3f, 1);
            glow.Scale(1.3f * Easing.Out.At(lit));
            ring.Scale(.86f * Easing.Back.At(lit));
        });
    });

    /// <summary>The two boosters of a pair whirl apart over what they have set off.</summary>
    private static SceneObject PairView() => Template("PairView", view =>
    {
        const TileSerialize.Flag onTop = TileSerialize.Flag.KeepSortingOrder;
        SpriteRenderer moved = view.StandIn(TileSerialize.ToTile.None, onTop | TileSerialize.Flag.SwapFrom);
        SpriteRenderer met = view.StandIn(TileSerialize.ToTile.None, onTop | TileSerialize.Flag.SwapTo);
        SpriteRenderer glow = view.Glow(), ring = view.Ring();
        view.Plays(.55f, share =>
        {
            // One full turn that slows towards its end, while the arm grows from 0 to 1.1. The
            // second booster takes the negated arm and so stays opposite the first.
            float angle = Easing.Out.At(share) * MathF.Tau;
            Vector3 arm = new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0) * (1.1f * Easing.Out.At(share));
            moved.Transform.LocalPosition = arm;
            met.Transform.LocalPosition = -arm;
            foreach (SpriteRenderer booster in (ReadOnlySpan<SpriteRenderer>)[moved, met])
            {
                booster.Scale(1 + .7f * Easing.Out.At(share));
                // Opaque for the first half, then fading to nothing by the time the view is
                // released.
                booster.Fade(1 - Between(share, .5f, 1));
            }
            glow.Scale(5 * Arch(share));
            ring.Spread(9, share);
        }).ThenRelease();
    });
}
