namespace Brix.IdleGame;

/// <summary>
/// What a skill shows and sounds like, and what it fires: the part of its record that no formula reads.
/// </summary>
public sealed record SkillLook
{
    /// <summary>What is seen at the owner and heard when the skill raises an event.</summary>
    public sealed record Show(eSkillEvent On, string? Sound, SkillPicture[] Pictures);

    public Show[] Shows { get; init; } = [];
    public ProjectileRecipe[] Projectiles { get; init; } = [];

    /// <summary>Stays with each who is marked or strengthened.</summary>
    public SkillPicture? Effect { get; init; }

    /// <summary>Shown where a strike from above falls.</summary>
    public SkillPicture[] Strike { get; init; } = [];

    public static SkillLook Read(DictionaryObject record) => new()
    {
        Shows = record.Each("shows", ReadShow),
        Projectiles = record.Each("projectiles", ProjectileRecipe.Read),
        Effect = record.One("effect", SkillPicture.Read),
        Strike = record.Each("strike", SkillPicture.Read),
    };

    private static Show ReadShow(DictionaryObject show) =>
        new(show.Choice<eSkillEvent>("on"), show.String("sound", null), show.Each("pictures", SkillPicture.Read));
}
