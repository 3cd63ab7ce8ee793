using Engine;

namespace Brix.IdleGame;

/// <summary>One hit of a skill, ready to be applied to any number of creatures until it is disposed.</summary>
public struct SkillInteraction(SkillData skill, ListObject operations, Interaction interaction, Action? onInteracted)
    : IDisposable
{
    private const string CurrentSkill = "현재스킬";

    private ListObject? operations = operations;
    // Only who waits to hear of the hits needs to know whether the owner lives.
    private Interactor? interactor = onInteracted is null ? null : new(interaction.Owner);
    private Interaction interaction = interaction;
    private Action? onInteracted = onInteracted;

    /// <summary>Raised after every hit, while <see cref="Blackboard.Interaction.Last"/> tells of it.</summary>
    public static event Action<SkillData, CreatureBehaviour>? Applied;

    public readonly bool IsValid => operations is not null && interaction.IsValid;

    /// <param name="transform">Where the hit comes from.</param>
    public void Interact(Transform transform, CreatureBehaviour target)
    {
        if (!IsValid) return;
        DictionaryObject stats = interaction.Data!;
        stats[CurrentSkill] = stats.TryGetValue(skill.Name, out object? values) ? values : null;
        interaction.Action(operations!, target.Interactor);
        if (interactor?.owner is not null) onInteracted?.Invoke();
        if (!target.Initialized) return; // its death has already put it away
        skill.ShowHit(transform, target);
        Applied?.Invoke(skill, target);
    }

    public void Dispose()
    {
        interactor?.Dispose();
        operations = null;
        interactor = null;
        interaction = default;
        onInteracted = null;
    }

    internal static void Reset() => Applied = null;
}
