using System.Numerics;
using Brix.IdleGame;
using Engine;

namespace Brix.Q5;

// Waves and their formations. A direction is +1 for a wave to the right of its point, -1 for one to the left.
public sealed partial class Manager
{
    private const float FanStep = 15, GroupStep = 30;

    /// <summary>The place of that number in a wedge whose tip is 0: row r holds r + 1 places.</summary>
    public static Vector3 CaclNormalSpawn(float direction, int index, Vector2 offset)
    {
        int row = 0;
        while ((row + 1) * (row + 2) / 2 <= index) row++;
        int place = index - row * (row + 1) / 2;
        float z = row % 2 == 0
            ? (place + 1) / 2 * offset.Y * (place % 2 == 1 ? -1 : 1)
            : (place / 2 + 1) * offset.Y * row / (row + 1) * (place % 2 == 0 ? -1 : 1);
        return new(offset.X * row * direction, 0, z);
    }

    /// <summary>
    /// The place of that number on an arc, to one side and the other in turn, that many degrees apart.
    /// </summary>
    public Vector3 CaclFanSpawn(float direction, int index, float angle)
    {
        float step = float.DegreesToRadians(direction > 0 ? angle : -angle);
        return new Vector3(monsterSpawnOffset * direction, 0, 0)
            .RotateYaw(step * (index % 2 == 1 ? index / 2 + 1 : -(index / 2)));
    }

    /// <summary>One place for each entry, seen from the point that the wave is laid out around.</summary>
    public Vector3[] CaclFormations(
        Formation formation, float direction, IReadOnlyList<(string Name, long Level)> list) =>
        formation switch
        {
            Formation.쐐기꼴 =>
                [
                    .. list.Select((_, i) =>
                        CaclNormalSpawn(direction, i, monsterSpawnStep).AddX(monsterSpawnOffset * direction)),
                ],
            Formation.부채꼴 => [.. list.Select((_, i) => CaclFanSpawn(direction, i, FanStep))],
            Formation.그룹 => [.. Groups(direction, list)],
            _ => new Vector3[list.Count],
        };

    /// <summary>
    /// Spawns a wave that looks at a point, on the side of it where the middle of the field lies.
    /// On a field nobody is put into a wall or into another.
    /// </summary>
    public List<CreatureBehaviour> SpawnMonster(
        Vector3 playerPosition, SceneObject? parent, Formation formation, IReadOnlyList<(string Name, long Level)> list)
    {
        Vector3[] places = CaclFormations(formation, playerPosition.X > 0 ? -1 : 1, list);
        foreach (ref Vector3 place in places.AsSpan())
            place += playerPosition + (SharedRandom.InsideUnitCircle * monsterSpawnRandomRadius).GetXYZ(0);
        FieldArea.Instance?.Spread(places, [.. list.Select(entry => GetCreatureData(entry.Name))]);

        // PERF: the formulas run once for each kind and level.
        var templates = list.Distinct().ToDictionary(entry => entry, entry =>
            InitializeMonsterProperties(entry.Name, entry.Level));
        List<CreatureBehaviour> wave = new(10);
        for (int i = 0; i < list.Count; i++)
        {
            string name = list[i].Name;
            Quaternion rotation = Rotations.Look(playerPosition - places[i], Vector3.UnitY);
            CreatureBehaviour monster = Spawn(name, Team.Outside, parent, places[i], rotation) ?? throw Unknown(name);
            monster.Object.Name = $"{name}_{i}";
            monster.Properties = [.. templates[list[i]]];
            wave.Add(monster);
        }
        return wave;
    }

    /// <summary>Two groups stand in front, side by side; all further ones behind each other.</summary>
    private IEnumerable<Vector3> Groups(float direction, IReadOnlyList<(string Name, long Level)> list)
    {
        KeyValuePair<string, int>[] groups = [.. list.CountBy(entry => entry.Name)];
        int front = Math.Min(groups.Length, 2);
        for (int g = 0; g < groups.Length; g++)
        {
            float degrees = direction * ((180 - GroupStep * front) / 2 + GroupStep * g);
            Vector3 centre = g < front
                ? new Vector3(0, 0, monsterSpawnOffset).RotateYaw(float.DegreesToRadians(degrees))
                : new((monsterSpawnOffset + monsterSpawnOffsetGroupSecond * (g - front + 1)) * direction, 0, 0);
            float room = GetCreatureData(groups[g].Key).radius + monsterSpawnRandomRadius;
            for (int member = 0; member < groups[g].Value; member++)
                yield return centre + CaclNormalSpawn(direction, member, new(room, 2 * room));
        }
    }
}
