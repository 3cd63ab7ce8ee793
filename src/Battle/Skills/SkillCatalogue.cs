namespace Brix.IdleGame;

/// <summary>All skills by name, as the content describes them. Each is shared by all creatures that have it.</summary>
public static class SkillCatalogue
{
    public const string Resource = "Assets/Skills.bytes";

    private static Dictionary<string, SkillData>? skills;

    public static IReadOnlyCollection<SkillData> All => (skills ??= Read()).Values;

    public static SkillData Find(string name) => (skills ??= Read()).GetValueOrDefault(name)
        ?? throw new KeyNotFoundException($"There is no skill \"{name}\": see assets/Skills.json for the names.");

    /// <summary>Makes the skill that a record describes. A kind is the data class of its name.</summary>
    public static SkillData Make(DictionaryObject record)
    {
        string kind = record.String("kind", "")!;
        if (typeof(SkillData).Assembly.GetType(
            $"{typeof(SkillData).Namespace}.{kind}Data") is not { IsAbstract: false } type
            || !type.IsSubclassOf(typeof(SkillData)))
            throw new FormatException($"There is no kind of skill \"{kind}\": it needs a class {kind}Data.");
        var skill = (SkillData)Activator.CreateInstance(type)!;
        skill.Read(record);
        return skill;
    }

    internal static void Reset() => skills = null;

    private static Dictionary<string, SkillData> Read() =>
        ((ListObject)Assets.Instance!.LoadResource(Resource)!).OfType<DictionaryObject>()
            .Select(Make)
            .ToDictionary(skill => skill.Name);
}
