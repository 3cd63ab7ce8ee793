using SkiaSharp;

namespace ContentBuild.Pictures;

/// <summary>A picture as the sources describe it: filled paths, from the lowest to the topmost.</summary>
public sealed record Drawing(float Width, float Height, IReadOnlyList<Shape> Shapes);

/// <summary>One path. A stroke is always round-joined and painted over the fill.</summary>
public sealed record Shape(SKPath Path, Ink? Fill, Ink? Stroke, float StrokeWidth);

/// <summary>What a shape is painted with: a flat colour or a gradient.</summary>
public sealed record Ink(SKColor Color, Gradient? Gradient = null);

/// <summary>A gradient in the picture's own space; <paramref name="Radius"/> is 0 for linear ones.</summary>
public sealed record Gradient(SKPoint From, SKPoint To, float Radius, SKColor[] Colors, float[] Offsets);
