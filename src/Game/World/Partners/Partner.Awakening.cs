using Brix.IdleGame;
using Engine;

namespace Brix.Q5;

// What partners look like at each grade.
public sealed partial class Partner
{
    public sealed record Awakening(string partner, Equipments[] equipments);

    /// <summary>What is worn from the grade <paramref name="index"/> on.</summary>
    public sealed record Equipments(int index, Costume.Part[] parts);

    public Awakening[] awakenings { get; init; } = [];

    public static Awakening[] Awakenings => Instance.awakenings;

    /// <param name="lv">The total level; −1 takes that of the player's partner.</param>
    public static void UpdateAwakeningCostume(Model? model, string character, int lv)
    {
        int grade = TotalLv2GradeLv(lv == -1 ? PartnerLV(character) : lv).Grade;
        Equipments? worn = Array.Find(Awakenings, a => a.partner == character)?.equipments.LastOrDefault(e =>
            e.index <= grade);
        if (model is not null && worn is not null) new Costume(worn.parts).Apply(model);
    }

    /// <summary>
    /// Shows a partner in the interface, on the parent's lower edge. None for a name that is no partner's.
    /// </summary>
    public static ModelLoad? LoadModelAsync(string character, int lv, SceneObject parent, Action<Model>? onCompleted)
    {
        if (!Manager.Instance.Characters.ContainsKey(character)) return null;
        var load = new ModelLoad(parent, Manager.Instance.GetCreatureData(character).figure, onCompleted);
        UpdateAwakeningCostume(load.Model, character, lv);
        return load;
    }

    private static IEnumerable<Awakening> ReadAwakenings(DictionaryReader record)
    {
        Equipments[] equipments = [.. record.List("equipments").Cast<DictionaryReader>().Select(ReadEquipments)];
        return record.List("partners").Cast<string>().Select(partner => new Awakening(partner, equipments));
    }

    private static Equipments ReadEquipments(DictionaryReader record) =>
        new(record.Int("index"),
            [.. record.Dictionary("parts").Select(part => new Costume.Part(part.Key, (string)part.Value!))]);
}
