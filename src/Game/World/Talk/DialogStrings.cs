using Engine;

namespace Brix;

/// <summary>What may be said on one occasion. Of several lines each is drawn once before any is drawn again.</summary>
public sealed class DialogStrings
{
    /// <summary>Seconds after which a party that talks all day may repeat itself.</summary>
    public const double Rest = 600;

    /// <summary>The trigger of what nobody says where it is morning.</summary>
    private const string Night = "밤";

    private readonly Line[] list;
    private readonly double[] drawn;
    private readonly List<int> fixedRandom = [];

    /// <param name="Trigger">The answers that saying it calls for, if any.</param>
    public readonly record struct Line(string Text, string? Trigger = null);

    /// <param name="value">A text, a dictionary of one trigger with its text, or a list of both.</param>
    public DialogStrings(object? value)
    {
        list = value is ListObject lines ? [.. lines.Select(Read)] : [Read(value)];
        drawn = new double[list.Length];
        Array.Fill(drawn, double.NegativeInfinity);
    }

    /// <param name="rest">Seconds for which a line isn't drawn again; without any other the answer is empty.</param>
    /// <param name="isHeard">Whether somebody is there to answer to a trigger; all are without it.</param>
    public Line Pop(double rest = 0, Predicate<string>? isHeard = null)
    {
        bool isMorning = Q5.Field.Instance is { } field && Storyteller.HasDawned(field.FieldID);
        bool Suits(int line) => list[line].Trigger is not { } trigger
            || (!isMorning || trigger != Night) && isHeard?.Invoke(trigger) != false;
        if (!fixedRandom.Exists(Suits)) fixedRandom.AddRange(Enumerable.Range(0, list.Length).Except(fixedRandom));
        int[] rested = [.. fixedRandom.Where(line => Suits(line) && Clock.Time - drawn[line] >= rest)];
        if (rested.Length == 0) return new("");
        int index = rested[SharedRandom.ForShow.Next(rested.Length)];
        fixedRandom.Remove(index);
        drawn[index] = Clock.Time;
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
