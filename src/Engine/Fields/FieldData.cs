using System.Collections.Immutable;
using System.Numerics;
using Brix;

namespace Engine;

/// <summary>A diorama as its file describes it. Places are in field units; see <see cref="ToWorld"/>.</summary>
public sealed record FieldData(string Name, string Title)
{
    /// <summary>Half the root of two: the field stands on its corner.</summary>
    private const float Turned = .70710678f;

    /// <summary>Px from the middle down to where sky and table meet.</summary>
    public float Horizon { get; init; }
    public required FieldPicture Sky { get; init; }
    public required FieldPicture Hills { get; init; }
    public required FieldPicture Table { get; init; }
    public Color Thread { get; init; } = Color.White;
    public float ThreadWidth { get; init; } = 2;

    /// <summary>What hangs on threads; places in px from the middle, y down.</summary>
    public ImmutableArray<HangingPiece> Hanging { get; init; } = [];
    public ImmutableArray<FieldPicture> Ground { get; init; } = [];
    public FieldPlate? Plate { get; init; }
    public ImmutableArray<FieldProp> Props { get; init; } = [];
    public ImmutableArray<FieldLight> Lights { get; init; } = [];
    public ImmutableArray<FieldFly> Flies { get; init; } = [];
    public ImmutableArray<FieldLot> Lots { get; init; } = [];

    /// <summary>
    /// From a place of the field's file to the game's axes: x to the right of the screen, z away from the viewer.
    /// </summary>
    public static Vector3 ToWorld(float x, float z, float y = 0) => new((x - z) * Turned, y, -(x + z) * Turned);
}

/// <summary>One picture with what a field knows of it; height and the shadow's radius in field units.</summary>
public sealed record FieldPicture(string Key, float Height, float Shadow)
{
    public Sprite Sprite => field ??= Content.Sprite(Key);
}

public sealed record HangingPiece(FieldPicture Picture, Vector2 At, float Scale, bool Glows);

public sealed record FieldProp(FieldPicture Picture, Vector3 At, float Scale, float Spin, Breath? Breath);

/// <summary>A slow growing and sinking from the ground point.</summary>
public readonly record struct Breath(float Amount, float Seconds, float Delay)
{
    public float At(double time) => 1 + Amount * MathF.Sin((float)(Math.Tau * (time + Delay) / Seconds));
}

/// <summary>A lantern: a warm pool on the ground, in field units, and a glow so many times as large as usual.</summary>
public sealed record FieldLight(Vector3 At, float Radius, float Glow);

public sealed record FieldFly(Vector3 At, float Size);

/// <summary>
/// Where the stage's name stands on the slab, by its upper left corner; it falls by slope px per px to the right.
/// </summary>
public sealed record FieldPlate(Vector2 At, Vector2 Size, float Slope);

/// <summary>Room for a building, with its pictures by grade.</summary>
public sealed record FieldLot(string Name, Vector3 At, float Size, ImmutableArray<FieldPicture> Pictures);
