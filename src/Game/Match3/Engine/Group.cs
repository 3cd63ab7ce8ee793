namespace Brix.Match3;

/// <summary>An object that covers several cells, with a member in each.</summary>
public sealed class Group : Object
{
    public static BoardPool<Object> GroupPool { get; } = new(100, static () => new Group());

    public Group InitializeGroup(Field field, Tile tile, ListObject? tileProperties, Position fieldPosition) =>
        throw new NotSupportedException("Objects that cover several cells are not there yet.");
}
