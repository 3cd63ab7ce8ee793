/*
 * Keeps the register of creatures on the battlefield and answers target searches from it. In and
 * Out file a creature under its collider id, its team's layer mask and its object name, and tell
 * the listeners afterwards. Counts and searches pick the lists whose layer bit is in the given
 * mask; nearest and farthest searches are passed on to CreatureSearch, while the ray search does
 * its own measuring. All of it is static and lasts until Reset.
 */
using System.Numerics;

namespace Brix.IdleGame;

public static partial class Blackboard
{
    /// <summary>
    /// The creatures that are on the battlefield now, and the searches by which targets are chosen.
    /// A mask selects teams by their layers. Of equally good creatures the one met first is taken.
    /// </summary>
    public static class Field
    {
        public static event Action<CreatureBehaviour>? InField, OutField;

        /// <summary>Those with a team, by the id of their collider.</summary>
        public static Dictionary<int, CreatureBehaviour> IdToCreatures { get; } = [];

        /// <summary>One list for each team layer, by its bit.</summary>
        public static OrderedDictionary<int, List<CreatureBehaviour>> LayerMaskCreatures { get; } = [];

        public static Dictionary<string, CreatureBehaviour> NameToCreature { get; } = [];

        /// <summary>Who shows a creature's buffs: told the skill, its owner and the seconds.</summary>
        public static Dictionary<CreatureBehaviour, Action<SkillData, CreatureBehaviour, float>> BuffTargets { get; } =
            [];

        /// <summary>
        /// Adding two delegates joins their lists and gives null when both are empty, hence the 0.
        /// </summary>
        internal static int Listeners => (InField + OutField)?.GetInvocationList().Length ?? 0;

        public static void In(CreatureBehaviour creature)
        {
            TeamLayer team = creature.Team;
            // Creatures on the default layer get no list, so searches by mask don't meet them,
            // though they are still named and announced.
            if (team.layer != TeamLayer.DefaultLayer)
            {
                // A list stays when its last member leaves, so readers must expect empty ones.
                if (!LayerMaskCreatures.TryGetValue(team.layerMask, out List<CreatureBehaviour>? members))
                    LayerMaskCreatures[team.layerMask] = members = new(256);
                members.Add(creature);
            }
            // Add throws if the id is already present, so a creature has to go Out before it comes
            // In again. The name below is simply overwritten.
            if (team.team != Team.None) IdToCreatures.Add(creature.Collider.Id, creature);
            NameToCreature[creature.Object.Name] = creature;
            // Raised last, so that listeners already find the creature in the register.
            InField?.Invoke(creature);
        }

        public static void Out(CreatureBehaviour creature)
        {
            IdToCreatures.Remove(creature.Collider.Id);
            // Looks up the list by the present team, so the team's layer mask must still be the
            // one the creature had at In. Removal doesn't keep the order, so a list is not sorted
            // by time of entry.
            LayerMaskCreatures.GetValueOrDefault(creature.Team.layerMask)?.RemoveUnorderedAt(creature);
            NameToCreature.Remove(creature.Object.Name);
            OutField?.Invoke(creature);
        }

        /// <summary>
        /// Does nothing for a target that nobody has registered in BuffTargets.
        /// </summary>
        public static void OnBuff(CreatureBehaviour owner, SkillData skill, CreatureBehaviour target, float seconds) =>
            BuffTargets.GetValueOrDefault(target)?.Invoke(skill, owner, seconds);

        /// <summary>
        /// Tests each key as a bit: a mask of 6 adds up the lists under 2 and 4.
        /// </summary>
        public static int GetCreatureCount(int layerMask)
        {
            int count = 0;
            foreach ((int layer, List<CreatureBehaviour> members) in LayerMaskCreatures)
                if ((layer & layerMask) != 0) count += members.Count;
            return count;
        }

        public static CreatureWalk GetCreatures(int layerMask) => new(layerMask, default, float.PositiveInfinity);

        /// <summary>Those nearer than the range.</summary>
        public static CreatureWalk GetCreatures(Vector3 position, float range, int layerMask) =>
            new(layerMask, position, range);

        /// <summary>
        /// Layers are tried in the order in which they first got a member, not by their number.
        /// </summary>
        public static CreatureBehaviour? GetCreature(int layerMask)
        {
            foreach ((int layer, List<CreatureBehaviour> members) in LayerMaskCreatures)
                if ((layer & layerMask) != 0 && members.Count > 0) return members[0];
            return null;
        }

        /// <summary>
        /// The creature nearest to a ray, whose direction has the length 1. None behind its origin counts.
        /// </summary>
        public static CreatureBehaviour? FindCreature(
            (Vector3 From, Vector3 Direction) ray, int layerMask, CreatureBehaviour? ignore = null)
        {
            CreatureBehaviour? found = null;
            float best = float.PositiveInfinity;
            foreach (CreatureBehaviour creature in GetCreatures(layerMask))
            {
                // The length along the ray to the point nearest the creature. From the origin
                // along +Z, a creature at (3, 0, 4) gives 4, the point (0, 0, 4) and a squared
                // distance of 9. A direction of length 2 would give 8 and a point at 16, hence the
                // rule about its length.
                float along = Vector3.Dot(creature.Position - ray.From, ray.Direction);
                if (creature == ignore || along < 0) continue;
                float distance = Vector3.DistanceSquared(creature.Position, ray.From + ray.Direction * along);
                // Squared distances keep the same order as plain ones, so no root is needed.
                if (distance < best)
                {
                    found = creature;
                    best = distance;
                }
            }
            return found;
        }

        public static CreatureBehaviour? FindNearCreature(
            Vector3 position, float range, int layerMask, CreatureBehaviour? ignore = null) =>
            new CreatureSearch(position) { Ignore = ignore }.Nearest(range, layerMask);

        public static CreatureBehaviour? FindFarCreature(
            Vector3 position, float range, int layerMask, CreatureBehaviour? ignore = null) =>
            new CreatureSearch(position) { Ignore = ignore }.Farthest(range, layerMask);

        /// <summary>
        /// Takes no creature to ignore, so the check has to refuse that one as well.
        /// </summary>
        public static CreatureBehaviour? FindNearCreatureCheck(
            Vector3 position, float range, int layerMask, Func<CreatureBehaviour, bool> check) =>
            new CreatureSearch(position) { Check = check }.Nearest(range, layerMask);

        public static CreatureBehaviour? FindFarCreatureCheck(
            Vector3 position, float range, int layerMask, Func<CreatureBehaviour, bool> check) =>
            new CreatureSearch(position) { Check = check }.Farthest(range, layerMask);

        /// <summary>
        /// Drops the listeners along with the creatures, so whoever needs the events afterwards has
        /// to subscribe again.
        /// </summary>
        internal static void Reset()
        {
            InField = OutField = null;
            IdToCreatures.Clear();
            LayerMaskCreatures.Clear();
            NameToCreature.Clear();
            BuffTargets.Clear();
        }
    }
}
