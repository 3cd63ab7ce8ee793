using System.Numerics;

namespace Engine;

/// <summary>
/// A cut-out figure as its file describes it: a tree of flat pictures.
/// Lengths are px, y down; angles are degrees, clockwise.
/// </summary>
public sealed record FigureData(string Name, string Skeleton, IReadOnlyList<FigurePart> Parts)
{
    public string Role { get; init; } = "";

    /// <summary>The side the pictures are drawn to look to.</summary>
    public bool FacesLeft { get; init; }
    public float Scale { get; init; } = 1;

    /// <summary>In field units.</summary>
    public float Radius { get; init; } = .5f;
    public float Height { get; init; } = 2;

    /// <summary>The clip that "attack" stands for.</summary>
    public string Attack { get; init; } = "attack";

    /// <summary>Multiplies all times of clips.</summary>
    public float Tempo { get; init; } = 1;

    /// <summary>Multiplies all moves of clips.</summary>
    public float Stride { get; init; } = 1;
    public IReadOnlyDictionary<string, FigureSocket> Sockets { get; init; } = new Dictionary<string, FigureSocket>();
}

/// <summary>A named point on a part or, without one, seen from the ground point.</summary>
public sealed record FigureSocket(int Part, Vector2 At);

/// <summary>One part. Parts stand in drawing order, so a parent (an index, -1 for the root) may come later.</summary>
public sealed record FigurePart(string Name, int Parent, Vector2 At, float Angle, string Slot, PartPictures? Pictures);

/// <summary>
/// What a part shows: its own picture, others by name for clips, and the point of them that lies on the joint.
/// </summary>
public sealed record PartPictures(string Picture, Vector2 Pivot, bool Line, IReadOnlyDictionary<string, string> Others)
{
    public static readonly IReadOnlyDictionary<string, string> None = new Dictionary<string, string>();
}

/// <summary>A piece to wear: it clears all parts of its slot, then brings its own.</summary>
public sealed record GearData(string Name, string Slot, IReadOnlyDictionary<string, GearPart> Parts);

/// <summary>What a piece brings for one part; some pieces sit elsewhere than the part they replace.</summary>
public sealed record GearPart(PartPictures Pictures, Vector2? At);
