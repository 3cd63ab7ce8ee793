using System.Numerics;
using Engine;

namespace Brix.Match3;

/// <summary>Puts its object at a point of the board, given as parts of the board's size.</summary>
public sealed class FieldPosition : Component
{
    private bool started;

    public Vector2 pivotOnField { get; set; } = new(.5f);

    protected override void OnStarted()
    {
        started = true;
        OnEnabled();
    }

    protected override void OnEnabled()
    {
        if (started) Transform.Position = new(pivotOnField.X * Field.Width, pivotOnField.Y * Field.Height, 0);
    }
}
