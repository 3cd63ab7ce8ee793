/*
 * Fills a sheet with framed samples, one tween type to a cell, that run without end. Build names
 * the type and its two end values, Shown puts the tween on a star or a given part, and Framed sets
 * the caption below. Group does the same by hand for two tweens on one star, and Endless gives
 * them all the same timing.
 */
using System.Numerics;
using Brix;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Gallery.Entries;

/// <summary>Every kind of tween, going to and fro for ever.</summary>
public sealed class Tweens : IEntry
{
    private const float Side = 120, Way = 100;

    public string Name => "tweens";

    public void Build(SceneObject canvas) => Sheet(Cells(3, 600, Look.Space.Gap,
        Shown<TweenPosition, Vector3>(new(-Way, 0, 0), new(Way, 0, 0)),
        Shown<TweenRotation, Vector3>(Vector3.Zero, new(0, 0, 300)),
        Shown<TweenScale, Vector3>(new(.4f, .4f, 1), new(1.6f, 1.6f, 1)),
        Shown<TweenColor, Color>(Look.Clay("coral").Light, Look.Clay("sky").Light),
        Shown<TweenAlpha, float>(1, 0),
        Shown<TweenRTPosition, Vector2>(new(0, -40), new(0, 40)),
        Shown<TweenRTSize, Vector2>(new(60, 120), new(240, 40), Box(Look.Color.Gold)),
        Shown<TweenTimer, float>(0, 100, Number("0").Center(), (part, tween) =>
            tween.onUpdated.Bind(value => part.Get<Label>()!.Text = $"{value:0}")),
        Group())).Cover().Under(canvas);

    /// <summary>
    /// T and V are written out at the call, so end values that don't fit the tween fail to compile.
    /// The set action runs last, when timing and values are in place; the timer uses it to write
    /// its number into the label.
    /// </summary>
    private static SceneObject Shown<T, V>(V from, V to, SceneObject? part = null, Action<SceneObject, T>? set = null)
        where T : ITween<V>, new()
    {
        part ??= Star();
        part.Add<T>(t =>
        {
            Endless(t);
            t.SeValues(from, to);
            set?.Invoke(part, t);
        });
        return Framed(typeof(T).Name, part);
    }

    /// <summary>One group starts both its members together.</summary>
    private static SceneObject Group()
    {
        SceneObject part = Star();
        TweenRTPosition place = part.Add<TweenRTPosition>(t => t.SeValues(new(-Way, 0), new(Way, 0)));
        TweenRotation turn = part.Add<TweenRotation>(t => t.SeValues(Vector3.Zero, new(0, 0, -360)));
        foreach (ITween tween in (ITween[])[place, turn]) Endless(tween);
        // These are the same two tweens that were added to the star and timed above.
        part.Add<TweenGroup>(g => g.tweens = [place, turn]);
        return Framed(nameof(TweenGroup), part);
    }

    private static void Endless(ITween tween)
    {
        tween.flags = ITween.Flag.Loop | ITween.Flag.PingPong;
        tween.duration = 1.2f;
        tween.update = BehaviourManager.Mode.Frame;
        tween._animation = new(new(0, 0), new(1, 1));
    }

    private static SceneObject Star() => Icon("star", Side);

    private static SceneObject Framed(string name, SceneObject part) =>
        Column(8, Well(part.Pin(.5f, .5f)).Height(540), Small(name).Center());
}
