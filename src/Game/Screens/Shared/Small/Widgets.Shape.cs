using Brix.Kit;
using Engine;

namespace Brix;

public static partial class Widgets
{
    /// <summary>Tells whether the window is wide: before the part is first drawn, and whenever that changes.</summary>
    public static SceneObject Shaped(this SceneObject part, Action<bool> wide)
    {
        part.Add(new ShapeWatch { Changed = wide });
        return part;
    }

    /// <summary>A square part in a place of its own, where a wide window shows it larger by a factor.</summary>
    public static SceneObject LargerWhenWide(this SceneObject part, float side, float factor)
    {
        SceneObject place = Parts.Layers(part.Size(side).Pin(.5f, .5f)).Size(side);
        return place.Shaped(wide =>
        {
            place.Size(wide ? side * factor : side);
            part.Transform.LocalScale = new(wide ? factor : 1);
        });
    }

    private sealed class ShapeWatch : Component
    {
        private bool? told;

        public required Action<bool> Changed { get; init; }

        protected override void OnLateFrame(float delta)
        {
            bool wide = MainScreen.IsWide;
            if (wide == told) return;
            told = wide;
            Changed(wide);
        }
    }
}
