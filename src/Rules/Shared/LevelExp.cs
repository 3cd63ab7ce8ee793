/*
 * Turns experience into a level by paying off the table's rows in turn; Add goes on from the level
 * and rest already reached.
 */
namespace Brix.Server;

/// <summary>A level reached on a table of experience per level.</summary>
public struct LevelExp
{
    public int level;
    public long expOnLevel;
    public long max;
    public readonly IReadOnlyList<long> table;

    public LevelExp(IReadOnlyList<long> table, long total)
    {
        this.table = table;
        max = table.Sum();
        Add(total);
    }

    /// <summary>
    /// Needs a level below the table's count.
    /// </summary>
    public readonly long LevelToExp => table[level];

    public void Add(long experience)
    {
        expOnLevel += experience;
        while (level < table.Count && expOnLevel >= table[level]) expOnLevel -= table[level++];
    }
}
