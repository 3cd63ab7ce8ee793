using System.Text.Json.Serialization;
using Engine;

namespace Brix.Kit;

/// <summary>
/// The shape of look/tokens.json, as far as the interface reads it. Times are milliseconds, lengths reference pixels.
/// </summary>
public sealed record LookTokens(
    LookReference Reference, LookColors Color, Dictionary<string, LookClay> Clay,
    LookGrade[] Grade, Dictionary<string, string> Gem,
    LookFont Font, LookSpace Space, LookRadius Radius, Dictionary<string, Rect> Layout, LookMotion Motion,
    LookDamage Damage, Dictionary<string, LookFrame> Frames);

public sealed record LookReference(
    float Width, float Height, float WideWidth, float WideHeight, float ColumnWidth, float WideFromAspect)
{
    [JsonIgnore]
    public WindowFit Fit { get; } = new(Width, Height, WideWidth, WideHeight, WideFromAspect);
}

public sealed record LookColors(
    Color Night0, Color Night1, Color Night2, Color Night3, Color Night4, Color Night5, Color Well,
    Color TextMain, Color TextSoft, Color TextOff, Color TextOnGold, Color TextOnCream,
    Color Gold, Color GoldText, Color Ink, Color Good, Color Bad, Color Info, Color Dot, Color Dim, Color Chip,
    Color Hover);

public sealed record LookClay(Color Base, Color Light, Color Shade);

public sealed record LookGrade(string Name, string Frame, Color Color, Color Text, string Mark, int Marks);

public sealed record LookFont(float LineHeight, LookSizes Size);

public sealed record LookSizes(float Small, float Body, float Heading, float Number, float Title, float Display);

public sealed record LookSpace(float Grid, float Edge, float Gap, float Tight, float RowPad, float Touch);

public sealed record LookRadius(float Tag, float Cell, float Row, float Button, float Panel, float Popup, float Sheet);

public sealed record LookMotion(
    float Press, float Release, float Tab, float ToastIn,
    float ToastStay, float ToastOut, float PopupIn, float PopupOut,
    float SheetIn, float SheetOut, float BarFill, float CountUp, float DotPop, float SummonStep, float SummonSwing);

/// <summary>
/// A frame's own size and, when it may stretch, its fixed edges in the order top, right, bottom, left.
/// </summary>
public sealed record LookFrame(float[] Size, float[]? Slice = null);

/// <summary>How the numbers of a fight look, by what they tell.</summary>
public sealed record LookDamage(
    LookNumber Hit, LookNumber Crit, LookNumber Heal, LookNumber Hurt, float Outline, Color OutlineColor);

public sealed record LookNumber(float Size, Color Color);
