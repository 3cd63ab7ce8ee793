using Brix.IdleGame;
using Brix.Q5;
using Brix.Server;
using Engine;

namespace Brix;

// Dressing a hero's model. Names come from other players too: they are only looked up.
public sealed partial class Player
{
    internal const int WornItems = 3;

    /// <summary>
    /// Shows a hero in the interface, standing on the lower edge of the parent and dressed as a "장착" list says.
    /// </summary>
    /// <param name="character">His "CreatureID", where it is known; a ranking's list only lets it be guessed.</param>
    public static ModelLoad LoadModelAsync(
        SceneObject parent, ListReader equipments, Action<Model>? onCompleted, string? character = null)
    {
        var load = new ModelLoad(parent, Figure(character ?? Wearer(equipments)), onCompleted);
        Model model = load.Model;
        WearHelmet(model, equipments.String((int)EquipIndex.투구, null));
        WearCostume(model, equipments.String((int)EquipIndex.코스튬, null));
        WearNoCloak(model);
        for (int place = 0; place < WornItems; place++)
            if (Inventory.Instance.Worn(equipments, place) is { } item) Inventory.Instance.FindItem(item).Apply(model);
        return load;
    }

    /// <summary>Gives a model all that the living hero wears, in its colours.</summary>
    public static void ApplyCostume(Model model)
    {
        foreach ((string name, SkinRenderer skin) in Controller?.Model?.Skins ?? [])
        {
            if (model.GetSkinRenderer(name) is not { } copy) continue;
            if (skin.Piece is { } piece) model.SetSkinMesh(name, piece.Gear, piece.Color);
            else if (skin.Worn is null) copy.Empty();
        }
    }

    /// <summary>An id without a costume leaves the model as it is.</summary>
    public static void WearCostume(Model model, string? id) => LoadCostume(id)?.Apply(model);

    public static void WearHelmet(Model model, string? id) =>
        model.SetSkinMesh(nameof(EquipIndex.투구), Instance.equipment.GetHelmet(id), Color.White);

    /// <summary>A figure may be drawn with a cloak, but a hero has only the one he has found.</summary>
    internal static void WearNoCloak(Model model) => model.GetSkinRenderer(BlackboardQ5.Equipment.망토)?.Empty();

    /// <summary>The player's own list is his; of the others, most keep their hero's face or clothes.</summary>
    private static string? Wearer(ListReader equipments) => equipments.Equals(User.List("장착"))
        ? CharacterID
        : new[] { EquipIndex.아이콘, EquipIndex.코스튬 }
            .Select(place => equipments.String((int)place, "")!)
            .FirstOrDefault(Instance.model.ContainsKey);
}
