using Brix.Server;
using Engine;

namespace Brix;

/// <summary>How goods or an item look in a cell.</summary>
/// <param name="Grade">"4등급"; empty for goods and artifacts.</param>
public readonly record struct ItemLook(Sprite? Frame, Sprite? Icon, string Grade)
{
    /// <summary>Items come in fours that share a frame and count their grades down.</summary>
    private const int PerFrame = 4;

    private static Q5.Inventory Catalogue => Q5.Inventory.Instance!;

    /// <summary>A name that begins with a digit is an item's id; any other is the key of a picture.</summary>
    public static ItemLook Of(string name) =>
        char.IsAsciiDigit(name[0]) ? Of(BlackboardNet.HexToID(name, 0)) : Plain(SpriteAtlasLoader.GetSprite(name));

    public static ItemLook Of(int id)
    {
        if (!Catalogue.Table.ContainsKey(id)) return Plain(null);
        Catalogue.GetItemAndFrame(id, out var item, out var frame);
        bool graded = frame.grade != 0 && BlackboardNet.ItemPart(id) != InventoryItem.Artifacts;
        int grade = frame.grade - BlackboardNet.ItemIndex(id) % PerFrame;
        return new(frame.Icon, item.Sprite, graded ? Words.Of("키워드/등급순서", grade, Words.Of("키워드/등급")) : "");
    }

    public void Show(Image? frame, Image icon, Label? grade)
    {
        frame?.Sprite = Frame;
        // Without a picture an image is a white box.
        icon.Sprite = Icon;
        icon.Enabled = Icon is not null;
        grade?.Text = Grade;
    }

    private static ItemLook Plain(Sprite? icon) => new(Catalogue.Frames[0].Icon, icon, "");
}
