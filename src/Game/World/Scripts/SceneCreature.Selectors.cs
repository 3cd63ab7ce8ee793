using Brix.IdleGame;

namespace Brix;

public sealed partial class SceneCreature
{
    /// <summary>The field's monsters, then all that were added to it.</summary>
    internal static IEnumerable<CreatureBehaviour> All => Q5.Field.Instance?.Creatures ?? [];

    /// <summary>Whether an object's name is the key, or the key with an underscore and anything behind it.</summary>
    public static bool CheckName(string name, string key) =>
        name.StartsWith(key, StringComparison.Ordinal) && (name.Length == key.Length || name[key.Length] == '_');

    /// <summary>
    /// Fills the list with a group, with all of that name, or else with the one that the name stands for.
    /// </summary>
    public static List<CreatureBehaviour> Get(string model, bool respawnCached, List<CreatureBehaviour> creatures)
    {
        IEnumerable<CreatureBehaviour>? group = model switch
        {
            "크리처들" => All,
            "파트너들" => Party.Partners,
            "파티" => Party.Members,
            "몬스터들" => Q5.Field.Instance!.Monsters,
            _ => null,
        };
        creatures.Clear();
        creatures.AddRange(group ?? All.Where(creature => CheckName(creature.Object.Name, model)));
        if (group is null && creatures.Count == 0 && Get(model, respawnCached, matchExactly: false) is { } one)
            creatures.Add(one);
        return creatures;
    }

    /// <param name="respawnCached">
    /// Whether a creature that the script has placed, and that has died since, is spawned again.
    /// </param>
    public static CreatureBehaviour? Get(string? model, bool respawnCached, bool matchExactly)
    {
        if (string.IsNullOrEmpty(model)) return null;
        string name = string.Concat(model.Where(letter => !char.IsWhiteSpace(letter)));
        int monsters = BlackboardQ5.Layer.Monster.layerMask;
        return name switch
        {
            "주인공" => Player.Creature,
            "파트너_0" => Partner(0),
            "파트너_1" => Partner(1),
            "가까운몬스터" => Blackboard.Field.FindNearCreature(
                Player.Creature!.Position, float.PositiveInfinity, monsters, null),
            "가장먼몬스터" => Blackboard.Field.FindFarCreature(
                Player.Creature!.Position, float.PositiveInfinity, monsters, null),
            _ => Party.Partners.FirstOrDefault(partner => CheckName(partner.Object.Name, name))
                ?? (Player.CharacterID == name ? Player.Creature : null)
                ?? All.FirstOrDefault(creature =>
                    matchExactly ? creature.Object.Name == name : CheckName(creature.Object.Name, name))
                ?? Placed(name, respawnCached),
        };
    }

    /// <summary>The creature that a name in a script's data stands for, if it is there.</summary>
    internal static CreatureBehaviour? Find(string? model) => Get(model, respawnCached: false, matchExactly: false);

    internal static CreatureBehaviour? Partner(int slot) => Q5.Partner.Character?.GetCreature(slot);

    private static CreatureBehaviour? Placed(string name, bool respawn)
    {
        if (!CacheCreatures.TryGetValue(name, out SceneCreature? placed)) return null;
        placed.UpdateTransform();
        return placed.Creature ?? (respawn ? placed.Respawn(name) : null);
    }
}
