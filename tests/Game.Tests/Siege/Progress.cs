using Brix;

namespace Game.Tests.Siege;

/// <summary>What a player has bought and moved so far. Each number only grows, so that states have an order.</summary>
internal readonly record struct Progress(long Levels, long Summons, long Purchases, long Moves)
{
    /// <summary>More board moves than anybody makes.</summary>
    public const long Stock = 1_000_000;

    public static Progress Of(DictionaryObject user) => new(
        user.Dictionary("강화레벨", true).Keys.ToArray().Sum(stat => user.Dictionary("강화레벨", true).Long(stat)),
        user.Dictionary("소환경험치", true).Keys.ToArray().Sum(part => user.Dictionary("소환경험치", true).Long(part)),
        user.Dictionary("결제기록", true).List("gem_1000", true).Long(0),
        Stock - user.Dictionary("매치3", true).Long("이동횟수"));

    public static Progress Parse(string text) =>
        text.Split(' ').Select(long.Parse).ToArray() is [var a, var b, var c, var d]
            ? new(a, b, c, d)
            : throw new FormatException(text);

    public bool Covers(Progress earlier) => Levels >= earlier.Levels && Summons >= earlier.Summons
        && Purchases >= earlier.Purchases && Moves >= earlier.Moves;

    public override string ToString() => $"{Levels} {Summons} {Purchases} {Moves}";
}
