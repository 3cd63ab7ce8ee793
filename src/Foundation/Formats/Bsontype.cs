namespace Brix;

/// <summary>The tag in front of each value of the binary formats.</summary>
public enum Bsontype : byte
{
    Null,
    Bool,
    String,
    List,
    Dictionary,
    UInt,
    Long,
    Double,
    BitToggle,
    RangeFloat,
    Int128,
    Int256,
    IntInfinity,
    NumberUnit,
    Vector2,
    Vector3,
    Vector4,
    Quaternion,
    Rect,
    Color,
    Vector2Int,
    Vector3Int,
    Object,

    /// <summary>The first tag for kinds that other classes add.</summary>
    Custom = 64,
}
