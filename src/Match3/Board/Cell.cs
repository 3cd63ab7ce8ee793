using MapDesign;

namespace Brix.Match3;

/// <summary>
/// One square of the board with a gravity of its own, its neighbours seen with that gravity pointing down, and the top
/// of the stack of objects it holds.
/// </summary>
public sealed partial class Cell : BrixPool<Cell>.IEntity
{
    [Flags]
    public enum Property
    {
        None = 0,
        /// <summary>New tiles neither enter here nor come through.</summary>
        Break = 1,
        TeleportIn = 2,
        TeleportOut = 4,
        /// <summary>Takes collectable objects that come to rest.</summary>
        Collector = 8,
    }

    public static BoardPool<Cell> Pool { get; } = new(100, static () => new Cell());

    /// <summary>
    /// By <see cref="Direction8W"/> in the cell's own frame: 6 is where objects fall to, 2 where they come from.
    /// </summary>
    public readonly Cell?[] neighborhoods = new Cell?[8];

    private Action<Cell, Object>? onBoardDetach;
    private Property property;

    public Action<Cell>? onReleased { get; set; }

    /// <summary>An object of the cell, or one that last stood here, has been released.</summary>
    public event Action<Object>? onReleasedObject;

    /// <summary>An object of the cell has been marked for release.</summary>
    public event Action<Object>? onReleasedTrigger;

    public event Action<Object>? onMatchObject;

    /// <summary>An object has left the cell, and the board has already seen to it.</summary>
    public event Action<Cell, Object>? onDetachObject;

    /// <summary>The gravity.</summary>
    public Direction direction { get; private set; }

    public Vector2Int OutVector { get; private set; }

    /// <summary>The diagonals beside <see cref="OutVector"/>.</summary>
    public Vector2Int OutLeftVector { get; private set; }

    public Vector2Int OutRightVector { get; private set; }

    /// <summary>The gravity as a step.</summary>
    public Vector2Int InDirection { get; private set; }

    public Vector2Int UpVector => -InDirection;
    public Vector2Int TilePosition { get; private set; }
    public int FieldIndex { get; private set; }
    public Position FieldPosition { get; private set; }
    public Object? TopObject { get; private set; }
    public Cell? OutCell => neighborhoods[(int)Direction8W.Bottom];

    /// <summary>The way objects leave: the gravity, except where a stream turns.</summary>
    public Direction OutDirection
    {
        get;
        set
        {
            field = value;
            OutVector = value.ToVector2Int();
            OutLeftVector = OutVector + value.RotationClockwise(1).ToVector2Int();
            OutRightVector = OutVector + value.RotationClockwise(-1).ToVector2Int();
        }
    }

    public Cell? InLeftCell => Field.GetSafeCell(TilePosition + direction.RotationClockwise(1).ToVector2Int());
    public Cell? InRightCell => Field.GetSafeCell(TilePosition + direction.RotationClockwise(-1).ToVector2Int());

    /// <summary>The first cell of the stream that leads here.</summary>
    public Cell UpMost
    {
        get
        {
            Cell cell = this;
            while (cell.neighborhoods[(int)Direction8W.Top] is { } up) cell = up;
            return cell;
        }
    }

    public bool HasBlock => TopObject is { } top && Object.IsBlock(top);
    public bool IsFixedBlock => TopObject is { } top && top.Tile.IsFixedBlock;

    /// <summary>Whether new tiles enter the board here.</summary>
    public bool IsDropBlock => !IsProperty(Property.Break) && neighborhoods[(int)Direction8W.Top] is null;

    /// <summary>The machine of the top object, or one that refuses everything.</summary>
    public Fsm ActiveFSM => TopObject?.Fsm ?? Fsm.None;

    public int CurrentColor => Colors.Current[FieldIndex];

    public bool IsProperty(Property bits) => (property & bits) == bits;

    public Cell Initialize(Vector2Int position, Direction direction, Action<Cell, Object> onDetachObject)
    {
        TilePosition = position;
        FieldPosition = Position.Center(position);
        FieldIndex = Extentions.ToFieldIndex(position);
        this.direction = OutDirection = direction;
        InDirection = OutVector;
        onBoardDetach = onDetachObject;
        return this;
    }

    public void Release()
    {
        property = Property.None;
        TopObject = null;
        onReleasedObject = null;
        onReleasedTrigger = null;
        onMatchObject = null;
        onDetachObject = null;
        onBoardDetach = null;
        Array.Clear(neighborhoods);
        onReleased?.Invoke(this);
    }

    /// <summary>Stores the colour that the cell offers for matches.</summary>
    public void UpdateColor() => Colors.SetColor(FieldIndex, TopObject?.FindActiveColor ?? 0);

    /// <summary>The match around the cell as it is now.</summary>
    public Colors.Combination Combination()
    {
        UpdateColor();
        return new(TilePosition, CurrentColor);
    }

    public Object? Find(Predicate<Object> match) => TopObject?.FindPrev(true, match);

    /// <summary>The first object from the top whose tile fits.</summary>
    public Object? FindTile(Predicate<Tile> match) => Find(obj => match(obj.Tile));

    /// <summary>The first fitting cell along one of the cell's own directions.</summary>
    public Cell? FindCell(Direction8W direction, bool includeThis, Predicate<Cell> match)
    {
        Cell? cell = includeThis ? this : neighborhoods[(int)direction];
        while (cell is not null && !match(cell)) cell = cell.neighborhoods[(int)direction];
        return cell;
    }

    public override string ToString() => $"{TilePosition.X},{TilePosition.Y}";
}
