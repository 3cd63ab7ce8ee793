using Brix.Core;

namespace Brix.UI;

/// <summary>
/// The sheet of the smithy or the general store, with a card for each product of the building's grade.
/// </summary>
public sealed class StoreFiefdomPopup : BaseFiefdomPopup
{
    public required GeneralStoreItem Template { get; init; }

    /// <summary>Made once, as many as there were products then.</summary>
    public GeneralStoreItem[] items { get; private set; } = [];

    public override void SetData(DictionaryReader FiefdomDict, DictionaryReader UserDict)
    {
        var store = new Estate(Key, FiefdomDict, UserDict);
        if (items.Length == 0) items = Template.InstantiateSceneObjects(store.Products.Count);
        for (int i = 0; i < items.Length; i++) items[i].SetData(store.Products.Dictionary(i), store.Bought(i), i, Key);
    }
}
