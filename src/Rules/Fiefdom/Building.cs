using System.Collections;

namespace Brix.Server;

/// <summary>One building of the player's fiefdom with its row of the table. Ten levels make a grade.</summary>
internal readonly struct Building(ISocket socket, string name)
{
    public DictionaryTracer Record { get; } = socket.User.Dictionary("영지", true).Dictionary(name, true);

    public DictionaryReader Row { get; } = socket.Table("Fiefdom").Dictionary(name);

    public int Level => Record.Int("LV", 0);

    public int Grade => BlackboardNet.ArchitectureToGrade(Level);

    /// <summary>Whether a job of the building was started and its time has passed.</summary>
    public bool IsDue(string job, long time) => Record.Long(job, 0) is > 0 and var end && end <= time;

    /// <summary>A value per level or count, listed one by one or as a curve.</summary>
    public static long At(IList? values, long index, string name) =>
        values is not null && index >= 0 && index < values.Count
            ? INumerics.ToLong(values[(int)index], 0)
            : throw new InvalidDataException($"The table Fiefdom has no {name} at {BlackboardNet.Decimal(index)}.");
}
