using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

public static partial class Widgets
{
    /// <summary>How long something will take, beside its price.</summary>
    public static SceneObject Duration(float size, TextKind kind) =>
        Line(Look.Space.Tight,
            Icon("sleep", size, Look.Color.TextSoft),
            Text("", kind).Heavy().Unbroken());

    /// <summary>The part's text counts down to a moment of the server's clock.</summary>
    public static SceneObject CountingDown(
        this SceneObject part, Func<long> end, Action? ended = null, Func<long, string>? format = null)
    {
        part.Get(out Label label);
        Countdown countdown = new() { label = label, End = end };
        if (format is not null) countdown.Format = format;
        if (ended is not null) countdown.onEnded.Bind(ended);
        label.Object.Add(countdown);
        return part;
    }

    /// <summary>The part's text counts down to the moment at a path such as "User/보물상자_시간".</summary>
    public static SceneObject CountingDown(
        this SceneObject part, string path, Action? ended = null, Func<long, string>? format = null)
    {
        DataReference end = DataReference.Parse(path);
        return part.CountingDown(() => INumerics.ToLong(end.Value, 0), ended, format);
    }
}
