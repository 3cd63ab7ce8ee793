using System.Text.RegularExpressions;

namespace Game.Tests.Monkey;

/// <summary>A fault, and the last things that were done before it.</summary>
internal sealed partial record Finding(string Fault, int Seed, string[] Trail)
{
    /// <summary>The same for faults that differ only in their numbers and details.</summary>
    public string Kind => string.Concat(Digits().Replace(Fault, "").Take(140));

    public override string ToString() => $"{Fault}\n  seed {Seed}, after:\n    {string.Join("\n    ", Trail)}";

    [GeneratedRegex(@"\d")]
    private static partial Regex Digits();
}
