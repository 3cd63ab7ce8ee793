using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

public static partial class Widgets
{
    /// <summary>A number between a minus and a plus, both of which can be held.</summary>
    /// <param name="add">Hears the steps, downwards as negative ones.</param>
    public static SceneObject Stepper(Action<int> add, out Label number, out Button less, out Button more) =>
        Line(Look.Space.Gap,
            Secondary(null, Icon("minus", 44)).Named("Less").Width(128)
                .Repeating(presses => add(-presses)).Get(out less),
            Well(Number("").Center().GrowX().Get(out number)).Size(240, Look.Space.Touch),
            Secondary(null, Icon("plus", 44)).Named("More").Width(128).Repeating(add).Get(out more))
                .Named("Stepper").Aligned(.5f, .5f);

    /// <summary>A popup that opens itself, over all that are open already.</summary>
    private static SceneObject Topmost(this SceneObject part, out PopupWindow window)
    {
        part.Get(out window);
        window.onShown.Bind(part.ToFront);
        return part;
    }
}
