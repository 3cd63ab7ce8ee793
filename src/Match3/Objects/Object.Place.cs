namespace Brix.Match3;

// Where the object is: on the board, and in the stack of its cell.
public partial class Object
{
    private Position fieldPosition;
    private Vector2Int tilePosition;
    private Object? prev, next;

    /// <summary>Where the object is drawn. Moving the top of a stack carries along what it covers.</summary>
    public Position FieldPosition
    {
        get => fieldPosition;
        set
        {
            fieldPosition = value;
            if (next is null)
            {
                for (Object? below = prev; below is not null && IsBlock(below); below = below.prev)
                    below.FieldPosition = value;
            }
            Place(value);
        }
    }

    /// <summary>Moves this object alone, whatever it covers.</summary>
    internal void Shift(Position way) => Place(fieldPosition + way);

    private void Place(Position position)
    {
        fieldPosition = position;
        if (!Is(Flags.MenualTilePosition)) TilePosition = position.TilePosition;
        onUpdateFieldPosition?.Invoke(position);
    }

    /// <summary>The cell that the object belongs to.</summary>
    public Vector2Int TilePosition
    {
        get => tilePosition;
        set
        {
            if (tilePosition == value) return;
            onUpdateTilePosition?.Invoke(value);
            tilePosition = value;
        }
    }

    /// <summary>The object beneath in the same cell.</summary>
    public Object? Prev
    {
        get => prev;
        set
        {
            prev = value;
            if (value is not null) value.next = this;
        }
    }

    /// <summary>The object above.</summary>
    public Object? Next
    {
        get => next;
        set
        {
            next = value;
            if (value is not null) value.prev = this;
        }
    }

    /// <summary>
    /// The colour that the cell shows through this object: that of the first one that has any, down to a shield.
    /// </summary>
    public int FindActiveColor
    {
        get
        {
            if (!Fsm.IsStay) return 0;
            Object obj = this;
            while (obj.ActiveColor == 0 && obj.prev is not null && !obj.Tile.IsFlag(Tile.Flag.차폐)) obj = obj.prev;
            return obj.ActiveColor;
        }
    }

    /// <summary>The same by the tiles, resting or not.</summary>
    public int FindTileColor
    {
        get
        {
            Object obj = this;
            while (obj.TileColor == 0 && obj.prev is not null && !obj.Tile.IsFlag(Tile.Flag.차폐)) obj = obj.prev;
            return obj.TileColor;
        }
    }

    /// <summary>
    /// Links a new object into the stack by its layer: 1 when it went above this one's layer, -1 below, 0 right above.
    /// </summary>
    public int InsertObjectByLayer(Object _object)
    {
        int layer = _object.Tile.Layer, side = layer.CompareTo(Tile.Layer);
        Object at = this;
        if (side > 0)
        {
            while (at.next is { } above && above.Tile.Layer <= layer) at = above;
        }
        else if (side < 0)
        {
            while (at.prev is { } below && below.Tile.Layer > layer) at = below;
            _object.Prev = at.prev;
            _object.Next = at;
            return -1;
        }
        _object.Next = at.next;
        _object.Prev = at;
        return side;
    }

    public void Detache()
    {
        if (prev is not null) prev.next = next;
        if (next is not null) next.prev = prev;
        prev = next = null;
    }

    /// <summary>This object and those beneath it that fill the cell.</summary>
    public Queue<Object> GetBlocks()
    {
        var blocks = new Queue<Object>();
        for (Object? obj = this; obj is not null && (obj == this || IsBlock(obj)); obj = obj.prev) blocks.Enqueue(obj);
        return blocks;
    }

    public Object? FindPrev(bool includeSelf, Predicate<Object> match)
    {
        Object? obj = includeSelf ? this : prev;
        while (obj is not null && !match(obj)) obj = obj.prev;
        return obj;
    }

    public Tile? FindPrevTile(bool includeSelf, Predicate<Tile> match) =>
        FindPrev(includeSelf, obj => match(obj.Tile))?.Tile;
}
