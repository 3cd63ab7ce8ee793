using System.Globalization;
using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// The cell of one piece of equipment or one artifact, with what its owner has of it: copies, level and stars.
/// </summary>
public sealed class InventoryItem : Component
{
    /// <summary>The part of the inventory that holds the artifacts.</summary>
    public const int Artifacts = 3;

    private const float AlmostEnough = .99f;

    private DictionaryObject? user;

    /// <summary>When the cell shows the item that its object is named after.</summary>
    public enum Serialize { StartAndEnable, Enable, Manual }

    public Image? frame { get => field ??= Object.Get<Image>(); set; }
    public required Image icon { get; init; }
    public Label? text { get; set; }

    /// <summary>
    /// The copies as a share of those that make the next item. Where there is no next one, they are never enough.
    /// </summary>
    public Progress? copies { get; set; }
    public Label? grade { get; set; }
    public Label? lv { get; set; }
    public StarLevel? starLevel { get; set; }
    public Serialize serialize { get; set; }

    /// <summary>Whether the item is the one worn of its part.</summary>
    public SceneEvent<bool> onEquip { get; } = new();
    public SceneEvent<bool> onOwned { get; } = new();

    /// <summary>Whose item it is: the player's, unless another document is given.</summary>
    public DictionaryObject User { get => user ?? Data.Root.Dictionary("User", true); set => user = value; }
    public int ID { get; private set; } = -1;
    public Sprite? Frame => frame?.Sprite;
    public Sprite? Icon => icon.Sprite;

    private Selectable? selectable => Object.Get<Selectable>();

    private ListReader Entry =>
        ID < 0 ? default : new DictionaryReader(User).Dictionary("인벤토리")
            .List(BlackboardNet.InventoryString(ID)).List(BlackboardNet.ItemIndex(ID));

    /// <param name="user">Also shows what the owner has, if the cell can be chosen.</param>
    /// <param name="seletable">Counts as a cell that can be chosen.</param>
    public void Initialize(int id, bool user, bool seletable)
    {
        if (id == ID) return;
        ID = id;
        if (id < 0) return;
        ItemLook.Of(id).Show(frame, icon, grade);
        if (user && (seletable || selectable is not null)) UpdateData();
    }

    public void Initialize(string id, bool user)
    {
        if (Object.Name == id) return;
        Object.Name = id;
        if (serialize == Serialize.Enable) ShowNamed();
    }

    public void InitializeManual(DictionaryObject user, int id)
    {
        User = user;
        Initialize(id, true, false);
        ShowLevel(Entry.Int(1, -1));
    }

    public void ForceUpdate(int id)
    {
        ID = -1;
        Initialize(id, true, true);
    }

    public void UpdateData()
    {
        ListReader entry = Entry;
        int level = entry.Int(1, -1), part = BlackboardNet.InventoryIndex(ID);
        bool owned = level != -1;
        onOwned.Raise(owned);
        if (owned) onEquip.Raise(new DictionaryReader(User).List("장착").String(part, "") == Object.Name);
        selectable?.Interactable = owned;
        long count = entry.Long(0), needed = part == Artifacts ? 1 : BlackboardQ5.ItemSynthesis;
        bool last = part != Artifacts && ID == BlackboardNet.LastInventoryItem(Tables.Of("Inventory"), part);
        copies?.Value = MathF.Min((float)count / needed, last ? AlmostEnough : 1);
        if (owned) text?.Number((NumberUnit)count, (NumberUnit)needed);
        else text?.Text = "";
        ShowLevel(level);
        starLevel?.Level = entry.Int(2, -1);
    }

    protected override void OnStarted()
    {
        if (serialize != Serialize.StartAndEnable) return;
        serialize = Serialize.Enable;
        ShowNamed();
    }

    protected override void OnEnabled()
    {
        if (serialize == Serialize.Enable) ShowNamed();
    }

    private void ShowNamed()
    {
        if (int.TryParse(Object.Name, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out int id))
            Initialize(id, true, false);
    }

    private void ShowLevel(int level) => lv?.Text = level > 0 ? Numbers.Level(level) : "";
}
