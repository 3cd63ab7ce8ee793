using Brix.Core;
using Engine;

namespace Brix;

/// <summary>
/// Asks how many times a quest or dungeon shall be repeated at once, and shows what that gives and how long it takes.
/// </summary>
public sealed class Sweep : Component
{
    private ListObject itemList = [];
    private Item[] items = [];
    private int number = 1;
    private bool started;

    public required Label title { get; init; }
    public required Label explane { get; init; }
    public required Label buttonText { get; init; }
    public required Label buttonNumber { get; init; }
    public Label? time { get; set; }
    public required Item item { get; init; }
    public required Image buttonIcon { get; init; }

    /// <summary>With the chosen count.</summary>
    public SceneEvent<int> onCorfirm { get; } = new();
    public SceneEvent<bool> onEnablePrev { get; } = new();
    public SceneEvent<bool> onEnableNext { get; } = new();

    public string Title { get => title.Text; set => title.Text = value; }
    public string Explane { get => explane.Text; set => explane.Text = value; }
    public string ButtonText { get => buttonText.Text; set => buttonText.Text = value; }

    public Sprite? ButtonIcon
    {
        get => buttonIcon.Sprite;
        set
        {
            buttonIcon.Sprite = value;
            buttonIcon.Object.Active = value is not null;
        }
    }

    /// <summary>The largest count.</summary>
    public int EndNumber { get; set; }

    /// <summary>How long one run takes.</summary>
    public int NumberSecounds { get; set; }

    /// <summary>
    /// The goods of one run; an amount that is no whole number is a chance. New ones begin at a count of 1.
    /// </summary>
    public ListObject Items
    {
        get => itemList;
        set
        {
            itemList = value;
            number = 1;
            UpdateInfo();
        }
    }

    /// <summary>Opens a fresh dialog for the caller to fill; none when not even one run is possible.</summary>
    public static Sweep? Open(int endNumber)
    {
        if (endNumber < 1 || !Doors.Open(nameof(Sweep))) return null;
        Sweep sweep = Doors.Get<Sweep>(nameof(Sweep));
        sweep.EndNumber = endNumber;
        return sweep;
    }

    public void AddNumber(int add)
    {
        number = (int)Math.Clamp((long)number + add, 1, Math.Max(1, EndNumber));
        UpdateInfo();
    }

    public void OnCorfirm() => onCorfirm.Raise(number);

    public void UpdateInfo()
    {
        if (!started) return;
        buttonNumber.Number((NumberUnit)number);
        int count = itemList.Count / 2;
        items = item.InstantiateSceneObjects(count, array: items);
        for (int i = 0; i < items.Length; i++)
        {
            if (i < count) Show(items[i], itemList.String(2 * i, "")!, itemList[2 * i + 1]);
            else items[i].Object.Active = false;
        }
        onEnablePrev.Raise(number > 1);
        onEnableNext.Raise(number < EndNumber);
        if (time is not null && NumberSecounds > 0)
            time.Text = RemainText.Clock((long)NumberSecounds * number);
    }

    protected override void OnStarted()
    {
        started = true;
        UpdateInfo();
    }

    private void Show(Item cell, string name, object? amount)
    {
        IComparable sum = amount is double ? 0L : INumerics.Multiple(amount as IComparable, (long)number);
        cell.Initialize(name, NumberUnit.FromNumeric(sum));
        if (amount is double chance) cell.SetText($"{chance:P0} x{number}");
    }
}
