using Engine;

namespace Brix;

public static partial class Widgets
{
    /// <summary>Tells whether the window is wide: before the part is first drawn, and whenever that changes.</summary>
    public static SceneObject Shaped(this SceneObject part, Action<bool> wide)
    {
        part.Add<ShapeWatch>(watch => watch.Changed = wide);
        return part;
    }

    private sealed class ShapeWatch : Component
    {
        private bool? told;

        public Action<bool> Changed { get; set; } = null!;

        protected override void OnLateFrame(float delta)
        {
            bool wide = MainScreen.IsWide;
            if (wide == told) return;
            told = wide;
            Changed(wide);
        }
    }
}
