using System.Numerics;
using Engine;

namespace Brix;

/// <summary>The world's start-up assets. They read tables, so they start once the content is there.</summary>
internal static class WorldAssets
{
    /// <summary>Puts them under their addresses, which it returns in the order in which they must start.</summary>
    public static AssetReference[] Add() =>
    [
        Add("Creatures", () => new Q5.Manager()),
        Add("Inventory", () => Q5.Inventory.Read(Settings("Items"))),
        Add("Player", () => Player.Read(Settings("Party"), Settings("Items"))),
        Add("Partner", () => Q5.Partner.Read(Settings("Party").Dictionary("partners"))),
        Add("Buffs", () => BuffImage.Read(Settings("Party").Dictionary("buffs"))),
    ];

    public static Vector3 Vector(ListReader xyz) => new(xyz.Float(0), xyz.Float(1), xyz.Float(2));

    private static AssetReference Add(string name, Func<InitializeAsset> make)
    {
        string address = "World/" + name;
        if (!Loadables.Has(address)) Loadables.Add(address, make);
        return address;
    }

    public static DictionaryReader Settings(string name) =>
        Assets.Instance!.LoadResource($"Assets/{name}.bytes") as DictionaryObject;
}
