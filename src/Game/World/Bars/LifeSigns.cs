using Brix.IdleGame;
using Engine;

namespace Brix;

/// <summary>
/// What tells of life in a fight: bars, buff icons and numbers. They are drawn over all figures and effects.
/// </summary>
public static class LifeSigns
{
    private const int BarOrder = 190, NumberOrder = 200;

    /// <summary>Before anybody enters the field.</summary>
    /// <param name="listCovers">Lists what stands over the fight, in pixels of the window.</param>
    public static void Compose(Action<List<Rect>>? listCovers = null)
    {
        SceneObject signs = new("LifeSigns");
        SceneObject.Blueprint("Bar", BuildBar, signs);

        SceneObject numbers = new("Numbers", signs) { Layer = BlackboardQ5.Layer.Field };
        numbers.Add<FloatingNumbers>(n => n.SortingOrder = NumberOrder);
        numbers.Add<Numeric>();
        numbers.Add<HitNumbers>(hits => hits.ListCovers = listCovers);
    }

    private static void BuildBar(SceneObject root)
    {
        root.Layer = BlackboardQ5.Layer.Field;
        LifeBar drawn = root.Add<LifeBarRenderer>(r => r.SortingOrder = BarOrder).Bar;
        root.Add<HPBar>(bar =>
        {
            bar.bar = drawn;
            bar.buffs = root.Add<Buffs>(row => row.images = drawn.Icons);
            bar.down = Fill(root, "Down", ProgressAnimation.Flag.Backward, wait: .2f, duration: .7f);
            bar.up = Fill(root, "Up", ProgressAnimation.Flag.Forward, wait: 0, duration: .6f);
        });
    }

    /// <summary>A fill draws nothing itself: the bar reads its value.</summary>
    private static ProgressAnimation Fill(
        SceneObject bar, string name, ProgressAnimation.Flag moves, float wait, float duration) =>
        new SceneObject(name, bar, rect: true).Add<ProgressAnimation>(fill =>
            (fill.start, fill.width, fill.flag, fill.wait, fill.duration) = (1, 1, moves, wait, duration));
}
