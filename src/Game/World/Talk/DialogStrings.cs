namespace Brix;

/// <summary>What may be said on one occasion. Of several lines each is drawn once before any is drawn again.</summary>
public sealed class DialogStrings
{
    private readonly Line[] list;
    private readonly List<int> fixedRandom = [];

    /// <param name="Trigger">The answers that saying it calls for, if any.</param>
    public readonly record struct Line(string Text, string? Trigger = null);

    /// <param name="value">A text, a dictionary of one trigger with its text, or a list of both.</param>
    public DialogStrings(object? value) => list = value is ListObject lines ? [.. lines.Select(Read)] : [Read(value)];

    public Line Pop()
    {
        if (list.Length == 0) return new("");
        if (fixedRandom.Count == 0) fixedRandom.AddRange(Enumerable.Range(0, list.Length));
        int place = SharedRandom.ForShow.Next(fixedRandom.Count), index = fixedRandom[place];
        fixedRandom.RemoveAt(place);
        return list[index];
    }

    private static Line Read(object? value)
    {
        if (value is not DictionaryObject pair) return new(value as string ?? "");
        if (pair.Count == 0) throw new InvalidDataException("DictionaryObject가 비어있습니다.");
        (string trigger, object? text) = pair.First();
        return new(text as string ?? "", trigger);
    }
}
