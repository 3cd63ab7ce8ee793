/*
 * Builds the tile's template, whose animator turns parameters named by the asset into poses. Rules
 * choose among the clips Rest, Fall, Land and Wave, and a clip hands its share of time to a pose
 * function. They all write the body through Pose, which sets offset and scale outright, so nothing
 * adds up from clip to clip.
 */
using System.Numerics;
using Engine;

namespace Brix.Match3;

// The tile view: it stretches while it falls, lands with a squash, and sways in a blast's wave.
public static partial class BoardLook
{
    private const float Stretch = .06f, Squash = .2f, Hop = .07f, Sway = .4f;

    private static SceneObject TileView(Manager asset) => Template("Tile", view =>
    {
        Transform body = view.Transform;
        Animator animator = view.Add<Animator>();
        AnimatorParameter fallX = Number(asset.animatorFallX), fallY = Number(asset.animatorFallY);
        AnimatorParameter waveX = Number(asset.animatorWaveX), waveY = Number(asset.animatorWaveY);
        animator.Parameters.AddRange(
            new(asset.animatorFall, ParameterKind.Bool), new(asset.animatorWaveTrigger, ParameterKind.Trigger),
            fallX, fallY, waveX, waveY);

        Include("Rest", Clock.DefaultStep, _ => Pose(Vector2.Zero, Vector2.One));
        Include("Fall", .15f, share => Pose(Vector2.Zero, new(1 - Stretch * share, 1 + Stretch * share)));
        Include("Land", .28f, Land);
        // Swings .225 along the wave at share .25 and .025 against it at .75, for a wave of length
        // 1.
        Include("Wave", .45f, share =>
            Pose(
                new Vector2(waveX.Value, waveY.Value) * (Sway * Arch(share * 2) * (1 - share) * (1 - share)),
                Vector2.One));
        animator.Rules.AddRange(
            new(null, "Fall", asset.animatorFall),
            new("Fall", "Land", asset.animatorFall, falls => falls == 0),
            new(null, "Wave", asset.animatorWaveTrigger),
            new("Land", "Rest"),
            new("Wave", "Rest"));

        SpriteRenderer picture = view.Picture();
        view.Add(new TileObject { spriteRenderer = picture, _animator = animator });
        view.Add<TileEvent>(e => e.tileEvents = [new(ObjectEvent.FallStop, Bound(() => Audio.Play("drop")))]);
        // A pooled tile may have been released in the middle of a clip, so it starts again from
        // the neutral pose.
        view.Begins(() =>
        {
            animator.Rewind();
            Pose(Vector2.Zero, Vector2.One);
        });

        static AnimatorParameter Number(string name) => new(name, ParameterKind.Float);

        // Holds the share at 1 once the time is up; seconds must not be 0.
        void Include(string name, float seconds, Action<float> pose) =>
            animator.Player.Include(new(name, seconds, (time, _) => pose(Math.Min(time / seconds, 1))));

        void Pose(Vector2 offset, Vector2 scale)
        {
            body.LocalPosition = new(offset, 0);
            body.LocalScale = new(scale, 1);
        }

        void Land(float share)
        {
            // For a fall of (0, -1), share .175 gives scale (1.14, .8) and offset (0, -.09), which
            // nearly keeps the lower edge in place. At .7 the squash is over and the tile is .07
            // up.
            Vector2 down = new(fallX.Value, fallY.Value), along = Vector2.Abs(down), across = Vector2.One - along;
            // Starting at -.1 makes the tile slightly flat from the first frame of the landing.
            float flat = Squash * Arch(Between(share, -.1f, .45f)), hop = Hop * Arch(Between(share, .4f, 1));
            Pose(down * (flat * .45f - hop), Vector2.One + (across * .7f - along) * flat);
        }
    });

    /// <summary>An event with its one listener.</summary>
    public static SceneEvent Bound(System.Action listener)
    {
        var bound = new SceneEvent();
        bound.Bind(listener);
        return bound;
    }
}
