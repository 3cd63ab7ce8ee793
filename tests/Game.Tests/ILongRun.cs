namespace Game.Tests;

/// <summary>Plays a part of the game for as long as it is asked to, and tells what went wrong.</summary>
internal interface ILongRun
{
    /// <summary>Whether a run that has a player tells all that he does.</summary>
    static bool WantsDiary => Environment.GetEnvironmentVariable("LANTERN_PARADE_DIARY") is not null;

    /// <summary>Its word on the command line.</summary>
    string Name { get; }

    /// <summary>What its first number counts, in capitals.</summary>
    string Amount { get; }

    string Purpose { get; }

    /// <param name="report">Takes the figures of the run.</param>
    /// <returns>The faults, none if all went well.</returns>
    IReadOnlyList<string> Run(int amount, int seed, TextWriter report);
}
