using System.Numerics;

namespace Engine;

/// <summary>A life bar with a place of its own: it keeps its size and can be sorted above a whole crowd.</summary>
public sealed class LifeBarRenderer : Renderer
{
    public LifeBar Bar { get; } = new();

    public override void Draw(DrawList list)
    {
        list.Push(PictureSpace.ToWorld);
        Bar.Draw(list, Vector2.Zero);
        list.Pop();
    }
}
