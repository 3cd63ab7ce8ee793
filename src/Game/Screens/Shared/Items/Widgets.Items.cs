using System.Numerics;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

public static partial class Widgets
{
    /// <summary>The side of a cell in lists of rewards; the smallest that has room for a long count.</summary>
    public const float GoodsSize = 136;

    /// <summary>How high an <see cref="InventoryCell"/> of the usual size is with its count.</summary>
    public const float InventoryHeight = CellSize + 36;

    /// <summary>A press on what shows the amount of a good tells what that is for.</summary>
    public static SceneObject TellingOf(this SceneObject chip, string good)
    {
        // The chip would put the tooltip into its line.
        SceneObject place = Layers().Cover();
        chip.Holding(place).Clickable(() => ItemTooltip.Open(place, good)).Get(out Button button);
        // It closes with the next press of the pointer.
        button.Focusable = false;
        return chip;
    }

    /// <summary>A blueprint with an <see cref="Item"/>, for pools and for cloning.</summary>
    public static SceneObject PooledCell(float size = GoodsSize, bool tooltip = true) => SceneObject.Template(() =>
    {
        SceneObject part = Cell(1, size: size).Named("Item").Get(out ItemCell c);
        part.Add(new Item
        {
            tooltip = tooltip,
            frame = c.Frame,
            icon = c.Picture,
            text = c.CountText,
            grade = c.GradeText,
        });
        return part;
    });

    /// <summary>A finished player wins eight characters of gold with each stage.</summary>
    internal static SceneObject CellAsWideAsItsCount(float size, bool tooltip = true) => SceneObject.Template(() =>
    {
        const float Edge = 6;
        SceneObject cell = PooledCell(size, tooltip);
        cell.Add(new HorizontalLayout { Fill = false, Align = Vector2.One, Margins = new(Edge) });
        LayoutItem own = cell.Get<LayoutItem>()!, count = cell.Get<Item>()!.text!.Object.Get<LayoutItem>()!;
        own.Width = null;
        count.Ignored = false;
        count.MaxWidth = null;
        return cell;
    });

    /// <summary>
    /// A blueprint with an <see cref="ItemFixed"/>. One that is a button or a toggle itself wants no tooltip.
    /// </summary>
    public static SceneObject FixedCell(float size = GoodsSize, bool tooltip = true) => SceneObject.Template(() =>
    {
        SceneObject part = Cell(1, size: size).Named("Item").Get(out ItemCell c);
        part.Add(new ItemFixed
        {
            tooltip = tooltip,
            frame = c.Frame,
            icon = c.Picture,
            text = c.CountText,
            grade = c.GradeText,
        });
        return part;
    });

    /// <summary>
    /// A blueprint with an <see cref="ItemFixed"/> without a frame: a small picture, the count beside it.
    /// </summary>
    public static SceneObject Amount(
        float size = 48, TextKind kind = TextKind.Body, bool tooltip = false) => SceneObject.Template(() =>
    {
        SceneObject part = Line(Look.Space.Tight,
            Icon("gold", size).Get(out Image icon),
            Text("", kind).Heavy().Unbroken().Get(out Label count)).Named("Item");
        part.Add(new ItemFixed { tooltip = tooltip, icon = icon, text = count });
        return part;
    });

    /// <summary>
    /// A <see cref="GoodsList"/> in one line, of cells or of any other blueprint with an <see cref="ItemFixed"/>.
    /// </summary>
    public static SceneObject GoodsLine(SceneObject? cell = null, float gap = 12) =>
        Line(gap).Listing(cell ?? FixedCell());

    /// <summary>A <see cref="GoodsList"/> in as many centred rows as it needs.</summary>
    public static SceneObject GoodsGrid(float size = GoodsSize) => Flow(size).Listing(FixedCell(size));

    /// <summary>
    /// A blueprint with an <see cref="InventoryItem"/>. With a group or an action it is a toggle, and has its count
    /// below.
    /// </summary>
    /// <param name="chosen">Hears the cell and whether it is chosen now.</param>
    public static SceneObject InventoryCell(
        InventoryItem.Serialize serialize = InventoryItem.Serialize.Manual, Action<InventoryItem, bool>? chosen = null,
        ToggleGroup? group = null, float size = CellSize) => SceneObject.Template(() =>
    {
        bool listed = chosen is not null || group is not null;
        // Below the cell of a list stands the bar of its copies.
        SceneObject square = Cell(1, size: size).Get(out ItemCell cell)
            .Holding(Stars(size / 7).Pin(.5f, 1, 0, listed ? size / 32 : size / 16).Get(out StarLevel stars));
        // On the bare frame the empty stars would look like holes in it.
        stars.Backing = Tag("").Cover(new(-4, -2)).Hidden().With<Image>(i => i.Hit = false).Under(stars.Object);
        stars.Backing.ToBack();
        if (listed) cell.MakeRoomForDot();
        SceneObject? copies = listed ? Copies(size) : null;
        SceneObject part = (listed
            ? Column(Look.Space.Tight, square, copies).Size(size, size + InventoryHeight - CellSize)
            : square).Named("Item");
        InventoryItem item = part.Add(new InventoryItem
        {
            frame = cell.Frame,
            icon = cell.Picture,
            grade = cell.GradeText,
            lv = cell.LevelText,
            text = copies?.GetBelow<Label>(),
            copies = copies?.Get<Progress>(),
            starLevel = stars,
            serialize = serialize,
        });
        item.onOwned.Bind(owned =>
        {
            cell.Owned = owned;
            copies?.Active = owned;
            cell.Tag = "";
        });
        item.onEquip.Bind(worn => cell.Tag = worn ? Words.Of("화면/글/장착중") : "");
        return listed ? part.Choosable(on => chosen?.Invoke(item, on), group).Excusing("장비/미보유") : part;
    });

    /// <summary>How many copies there are, on a bar that is full once they are enough.</summary>
    private static SceneObject Copies(float width)
    {
        const float Height = 28;
        return Bar(BarColor.Sky, 0, Height).With<GoalBar>(_ => { }).Size(width, Height)
            .Holding(Small("", Look.Color.TextMain).Heavy().Halo().Center().Unbroken().Cover());
    }

    internal static SceneObject ArtifactsPopup()
    {
        SceneObject cell = InventoryCell().Hidden().Get(out InventoryItem item);
        SceneObject part = Popup(Words.Of("화면/글/강화된유물"),
            Showcase(Flow(CellSize, cell).Unveiled()),
            Body("", Look.Color.Bad).Center().Get(out Label failures),
            Primary("").Saying(Buttons + "확인").Named("Confirm").Height(104).Get(out Button confirm))
            .Popping().Topmost(out PopupWindow window);
        part.Add(new ArtifactsSuccessAll { item = item, Failures = failures });
        confirm.Clicked.Bind(window.Close);
        return part;
    }

    private static SceneObject Listing(this SceneObject part, SceneObject cell)
    {
        part.Named("Goods").Holding(cell.Hidden().Get(out ItemFixed item)).Add(new GoodsList { item = item });
        return part;
    }

    private static SceneObject Tooltip()
    {
        const float Width = 600, Edge = 28, Picture = 88, Head = 64, Foot = 40, Tail = 36;
        const float Beside = Edge + Picture + 16, Room = Width - Beside - Edge;
        SceneObject part = Layers(
            Parts.Tooltip("").Cover().Get(out SceneObject frame),
            Icon("info", Picture).Pin(0, 0, Edge, Look.Space.RowPad).Get(out Image icon),
            Heading("", Look.Color.TextOnCream)
                .At(Beside, Look.Space.Gap, Room, Head - Look.Space.Gap).Get(out Label title),
            Body("", Look.Color.TextOnCream).Width(Room).Pin(0, 0, Beside, Head)
                .Fitted(width: false).Get(out Label text))
            .Named("ItemTooltip").Size(Width, Head + Foot).Pin(.5f, 0);
        part.Rect!.Pivot = new(Tail / Width, 0);
        // It is seen only once it has its place.
        part.Add(new CanvasGroup { Alpha = 0, Hit = false });
        TextMargins block = part.Add(new TextMargins
        {
            target = part.Rect,
            textMesh = text,
            option = TextMargins.Option.KeepWidth,
            marging = new(0, Head + Foot),
            maxWidth = Room,
        });
        part.Add(new ItemTooltip { frame = frame, icon = icon, _name = title, text = block });
        return part;
    }
}
