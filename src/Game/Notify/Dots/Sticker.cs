using Engine;

namespace Brix;

/// <summary>Places badges on demand, each kind in a slot with its own limits.</summary>
public sealed partial class Sticker : Component
{
    public List<Item> items { get; } = [];

    /// <summary>The slots, ready for use.</summary>
    public IReadOnlyList<Item> Items
    {
        get
        {
            foreach (Item item in items) item.Initialize();
            return items;
        }
    }

    public bool Stick0 { get => Items[0].Exists; set => Stick(0, value); }
    public bool Stick1 { get => Items[1].Exists; set => Stick(1, value); }
    public bool Stick2 { get => Items[2].Exists; set => Stick(2, value); }
    public bool Stick3 { get => Items[3].Exists; set => Stick(3, value); }
    public bool Stick4 { get => Items[4].Exists; set => Stick(4, value); }

    public bool NoStick0 { get => !Stick0; set => Stick0 = !value; }
    public bool NoStick1 { get => !Stick1; set => Stick1 = !value; }
    public bool NoStick2 { get => !Stick2; set => Stick2 = !value; }
    public bool NoStick3 { get => !Stick3; set => Stick3 = !value; }
    public bool NoStick4 { get => !Stick4; set => Stick4 = !value; }

    public void Stick(int index) => Stick(index, Object.Rect);

    public void Stick(int index, RectTransform? target) => Items[index].Stick(target);

    /// <summary>Gives an empty slot one badge, or takes all of a slot away.</summary>
    public void Stick(int index, bool value)
    {
        if (Items[index].Exists == value) return;
        if (value) Stick(index);
        else Items[index].ReleaseAll();
    }

    public void StickAll()
    {
        foreach (Item item in Items) item.Stick(Object.Rect);
    }

    public void ReleaseSitckers()
    {
        foreach (Item item in items) item.ReleaseAll();
    }

    protected override void OnDestroyed()
    {
        if (!BehaviourManager.ApplicationQuit) ReleaseSitckers();
    }
}
