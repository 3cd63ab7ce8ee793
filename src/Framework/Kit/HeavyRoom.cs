using Engine;

namespace Brix.Kit;

/// <summary>
/// Keeps the room that a toggle's name takes up in the heavy letters it has while on, so that its neighbours stay.
/// </summary>
internal sealed class HeavyRoom : Component, ILayoutSize
{
    private readonly TextLayout line = new();

    public required Label Name { get; init; }
    public required TextStyle Heavy { get; init; }

    public float Smallest(int axis) => Name.Style.Wrap ? 0 : Preferred(axis);

    public float Preferred(int axis)
    {
        if (axis != 0) return 0;
        line.Set(Name.Text, Heavy);
        return MathF.Ceiling(line.Size.X);
    }
}
