using System.Globalization;
using System.Numerics;
using Brix.Kit;
using Brix.Server;
using Engine;

namespace Brix;

// What a tooltip says, and how it gets onto a widget's click.
public sealed partial class ItemTooltip
{
    /// <summary>Title and explanation by name or picture key; goods also have the key of their amount.</summary>
    private static readonly Dictionary<string, string[]> explanes = [];

    /// <summary>Lets a click on the widget explain the name, if there is anything to say.</summary>
    public static void MakeTooltip(string name, IItem item)
    {
        if (!item.Tooltip || FindTexts(name, item) is not { } texts || !item.Object.ActiveInHierarchy) return;
        if (item.Object.Get<Button>() is not { } button)
        {
            button = item.Object.Clickable().Get<Button>()!;
            button.Focusable = false;
        }
        (item.Object.Get<Graphic>() ?? item.Object.Add<HitArea>()).Hit = true;
        Action open = item.TooltipAction(texts);
        button.Enabled = true;
        button.Clicked.Remove(open);
        button.Clicked.Add(open);
    }

    public static void ReleaseTooltip(IItem item) =>
        item.Object.Get<Button>()?.Clicked.Remove(item.TooltipAction(null));

    public static void OnChangeLanaguage() => explanes.Clear();

    /// <summary>
    /// The texts are looked up again: the language, or what the widget shows, may have changed since it was bound.
    /// </summary>
    internal static void Open(IItem item)
    {
        if (FindTexts(item.Object.Name, item) is { } texts) Open(item.Object, item.Icon, texts);
    }

    /// <summary>Explains a good that is counted on the main screen.</summary>
    internal static void Open(SceneObject place, string good)
    {
        if (OfGoods(good) is { } texts) Open(place, SpriteAtlasLoader.GetSprite(good), texts);
    }

    private static void Open(SceneObject place, Sprite? icon, string[] texts)
    {
        ItemTooltip tip = new AssetReference(Address).Instantiate(place).Get<ItemTooltip>()!;
        tip.Initialized(icon, texts[0], texts[1]);
        if (texts is not [_, var explanation, var good] || PathOf(good) is not { } path) return;
        TellAmount();
        tip.owned = new(TellAmount);
        tip.owned.Add(path);

        void TellAmount() => tip.text.Text =
            MainScreen.Instance?.IsHeldBack(good) == true ? explanation : explanation + Owned(path);
    }

    /// <summary>Where the player's are counted: the gem board keeps its own.</summary>
    private static string? PathOf(string good) =>
        good == Goods.Hat ? null
        : Player.User.ContainsKey(good) ? "User/" + good
        : Player.User.Dictionary("매치3").ContainsKey(good) ? "User/매치3/" + good
        : null;

    /// <summary>The whole amount, and what the letter means that ends it elsewhere.</summary>
    private static string Owned(string path)
    {
        if (Table.DataFind(Data.Root, 0, path.Split('/')) is not IComparable owned) return "";
        string amount = "\n" + Words.Of("설명/가진양", owned);
        NumberUnit shown = NumberUnit.FromNumeric(owned);
        return shown.Unit == 0
            ? amount
            : amount + "\n" + Words.Of("설명/큰수", shown.UnitString, BigInteger.Pow(10, shown.Unit));
    }

    private static string[]? FindTexts(string name, IItem item)
    {
        if (explanes.TryGetValue(name, out string[]? known)) return known;
        if (!uint.TryParse(name, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint id))
            return OfGoods(name) ?? OfGoods(SpriteAtlasLoader.FindSpriteKey(item.Icon));
        string kind = BlackboardNet.ItemPart((int)id) == InventoryItem.Artifacts ? "유물" : "장비";
        return explanes[name] = [Read("Inventory", name, "이름"), Read("String", "아이템설명", kind)];
    }

    private static string[]? OfGoods(string name)
    {
        string key = Goods.KindOf(name);
        if (explanes.TryGetValue(key, out string[]? known)) return known;
        string explanation = Read("String", "아이템설명", key);
        return explanation.Length == 0 ? null : explanes[key] = [Read("String", "아이템이름", key), explanation, key];
    }

    private static string Read(params string[] keys) => Table.DataFind(Data.Root, 0, keys) as string ?? "";
}
