using Brix.IdleGame;

namespace Brix;

/// <summary>Chooses which of the hero's skills he uses.</summary>
public sealed class PlayerSkill
{
    /// <summary>Selects the basic skill and those of a preset, and no other.</summary>
    public void Initialize(string basicSkill, CreatureBehaviour creature, ListReader skillList)
    {
        foreach (CreatureSkill skill in creature.Skills)
            skill.behaviour!.Select = skill.data!.Name == basicSkill || skillList.Contains(skill.data.Name);
    }
}
