using Brix.IdleGame;
using Brix.Server;

namespace Brix.Q5;

public sealed partial class Inventory
{
    public readonly partial record struct Item
    {
        /// <summary>
        /// Puts the look on a model in place of the one that it wears. An item without a piece changes nothing.
        /// </summary>
        public void Apply(Model model)
        {
            if (mesh is not null && model.GetSkinRenderer(part!) is { } skin && skin.Piece?.Gear != mesh)
                model.SetSkinMesh(part!, mesh, color);
        }
    }

    /// <summary>Adds an item's stats at a level to those given, and dresses the model if there is one.</summary>
    public void Equip(int itemID, int level, DictionaryObject? stats, Model? model)
    {
        DictionaryObject row = Row(itemID);
        if (stats is not null)
        {
            foreach ((string key, IComparable? value) in new ItemProperties(row, itemID, level).properties.Numerics)
                stats.Raise(key, value);
        }
        if (model is null) return;
        Item item = Equipments[BlackboardNet.ItemPart(itemID)] = FindItem(itemID);
        item.Apply(model);
    }

    /// <summary>
    /// The item that a place of "장착" names. None for an empty place, and for what the catalogue doesn't know.
    /// </summary>
    public int? Worn(ListReader equipments, int place) =>
        BlackboardNet.HexToID(equipments.String(place, null), -1) is var id && Table.ContainsKey(id) ? id : null;
}
