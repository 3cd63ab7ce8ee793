namespace Brix;

/// <summary>Where a skill preset is used. Stages have one, the other fields one for each chapter.</summary>
public enum SkillPresetType
{
    Stage = -1,
    Quest = 0,
    Dungeon = 1,
    Promotion = 2,
    Arena = 3,
}
