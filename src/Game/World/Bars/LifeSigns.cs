using Brix.IdleGame;
using Engine;

namespace Brix;

/// <summary>
/// What tells of life in a fight: bars, buff icons and numbers. They are drawn over all figures and effects.
/// </summary>
public static class LifeSigns
{
    /// <summary>The sorting order of the lowest of them.</summary>
    public const int BarOrder = 190;

    private const int NumberOrder = 200;

    /// <summary>Before anybody enters the field.</summary>
    /// <param name="free">The part of the window that the fight is seen in, in its pixels.</param>
    /// <param name="uncovered">The part of the window in which nothing hangs over the fight, in its pixels.</param>
    /// <param name="listCovers">Lists what stands over the fight, in pixels of the window.</param>
    public static void Compose(
        Func<Rect>? free = null, Func<Rect>? uncovered = null, Action<List<Rect>>? listCovers = null)
    {
        SceneObject signs = new("LifeSigns");
        SceneObject.Blueprint("Bar", BuildBar, signs);
        HPBar.Uncovered = uncovered;

        SceneObject numbers = new("Numbers", signs) { Layer = BlackboardQ5.Layer.Field };
        numbers.Add(new FloatingNumbers { SortingOrder = NumberOrder });
        numbers.Add<Numeric>();
        numbers.Add(new HitNumbers { Free = free, ListCovers = listCovers });
    }

    private static void BuildBar(SceneObject root)
    {
        root.Layer = BlackboardQ5.Layer.Field;
        LifeBar drawn = root.Add(new LifeBarRenderer { SortingOrder = BarOrder }).Bar;
        root.Add(new HPBar
        {
            bar = drawn,
            buffs = root.Add(new Buffs { images = drawn.Icons }),
            down = Fill(root, "Down", ProgressAnimation.Flag.Backward, wait: .2f, duration: .7f),
            up = Fill(root, "Up", ProgressAnimation.Flag.Forward, wait: 0, duration: .6f),
        });
    }

    /// <summary>A fill draws nothing itself: the bar reads its value.</summary>
    private static ProgressAnimation Fill(
        SceneObject bar, string name, ProgressAnimation.Flag moves, float wait, float duration) =>
        new SceneObject(name, bar, rect: true).Add(new ProgressAnimation
        {
            start = 1,
            width = 1,
            flag = moves,
            wait = wait,
            duration = duration,
        });
}
