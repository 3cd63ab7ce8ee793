using System.Numerics;
using MapDesign;

namespace Brix.Match3;

/// <summary>
/// The drill of a line booster: flies straight on and hits the top object of every cell it comes to. A block stops it.
/// Without a view it ends there or at the edge of the board; a view may let it fly on out of sight.
/// </summary>
public sealed class ProjectileStraight : Projectile
{
    // The view's picture reaches half a cell beyond its middle.
    private const float Margin = .5f;

    private int lastCollisionIndex;

    /// <summary>Displacement a frame.</summary>
    public Position move { get; private set; }

    /// <summary>A view has taken the drill over and will release it.</summary>
    public bool menualRelease { get; set; }

    /// <summary>A block has stopped the drill.</summary>
    public System.Action? onCollisionBlock { get; set; }

    /// <summary>The drill has left the picture.</summary>
    public System.Action? onOffScreen { get; set; }

    public Action<Vector3>? onUpdatePosition { get; set; }

    public Direction Direction =>
        move.intY > 0
            ? Direction.Top
            : move.intY < 0 ? Direction.Bottom : move.intX <= 0 ? Direction.Left : Direction.Right;

    public override void Initialize(DictionaryObject data, InitFlag flag)
    {
        base.Initialize(data, flag);
        breeding |= data.Bool("breeding");
        move = data.ConvertValue("move", Position.Zero);
        lastCollisionIndex = position.ToFieldIndex(); // never the cell that fires
        UpdateAction = Move;
    }

    protected override void OnRelease()
    {
        onCollisionBlock = null;
        onOffScreen = null;
        onUpdatePosition = null;
        menualRelease = false;
    }

    private void Advance()
    {
        position += move;
        onUpdatePosition?.Invoke((Vector3)position);
    }

    private void Move()
    {
        Advance();
        Vector2Int cell = position.TilePosition;
        if (Extentions.IsInField(cell)) Enter(cell);
        else if (menualRelease) UpdateAction = MoveOut;
        else Release();
    }

    private void Enter(Vector2Int cell)
    {
        int index = Extentions.ToFieldIndex(cell);
        if (index == lastCollisionIndex) return;
        if (index != fieldIndex)
        {
            fieldIndex = index;
            if (breeding) Breeding.TryBreed(index);
        }
        // Whatever falls in while the drill is still here is hit in a later frame.
        if (Field.GetSafeTopObject(cell) is not { ReleaseTrigger: false } top) return;
        lastCollisionIndex = index;
        bool block = top.Tile.IsFlag(Tile.Flag.블록);
        if (block)
        {
            UpdateAction = null;
            top.DrillBlock = true;
            onCollisionBlock?.Invoke();
        }
        Blackboard.LastProject = this;
        top.Fsm.Transition(Fsm.State.Destroy);
        Blackboard.LastProject = null;
        if (block && !menualRelease) Release();
    }

    private void MoveOut()
    {
        Advance();
        Rect seen = Blackboard.View.CameraCulling;
        Rect near = new(seen.X - Margin, seen.Y - Margin, seen.Width + 2 * Margin, seen.Height + 2 * Margin);
        if (near.Contains((Vector2)position)) return;
        UpdateAction = Advance;
        onOffScreen?.Invoke();
    }
}
