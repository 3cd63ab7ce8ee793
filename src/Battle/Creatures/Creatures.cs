namespace Brix.IdleGame;

/// <summary>All kinds of creature by name, and all creatures that are out of their pools, alive or dead.</summary>
public static class Creatures
{
    public static event Action<CreatureBehaviour>? OnInitialized, OnReleased;

    public static Dictionary<string, CreatureData> Data { get; } = [];

    /// <summary>In the order in which they came.</summary>
    public static List<CreatureBehaviour> List { get; } = new(32);

    public static Dictionary<Team, List<CreatureBehaviour>> TeamCreatures { get; } = [];

    /// <summary>The hero who fights for a team, alive or dead.</summary>
    public static CreatureBehaviour? Hero(Team team) =>
        TeamCreatures.GetValueOrDefault(team)?.Find(static creature => creature.Data.name == CreatureData.Hero);

    public static void Initialized(CreatureBehaviour creature)
    {
        List.Add(creature);
        OnInitialized?.Invoke(creature);
    }

    public static void Released(CreatureBehaviour creature)
    {
        List.Remove(creature);
        OnReleased?.Invoke(creature);
    }

    public static void AddTeam(Team team, CreatureBehaviour creature)
    {
        if (team == Team.None) return;
        if (!TeamCreatures.TryGetValue(team, out List<CreatureBehaviour>? members))
            TeamCreatures[team] = members = new(16);
        members.Add(creature);
    }

    public static void RemoveTeam(Team team, CreatureBehaviour creature) =>
        TeamCreatures.GetValueOrDefault(team)?.RemoveUnorderedAt(creature);

    internal static void Reset()
    {
        OnInitialized = OnReleased = null;
        Data.Clear();
        List.Clear();
        TeamCreatures.Clear();
    }
}
