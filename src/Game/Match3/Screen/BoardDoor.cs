using Brix.Kit;
using Brix.Server;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.Match3;

/// <summary>The gem board's sheet: moves, a chip for each gem, the board, and the items.</summary>
internal sealed partial class BoardDoor() : Door(Id, DoorKind.Board)
{
    public const string Id = "Board";

    private const string Moves = "이동횟수", Advert = "광고_이동횟수";
    private const float ChipHeight = 100, ItemHeight = 108, WideItemHeight = 172;

    private static readonly string[] itemTiles = ["드릴", "폭탄", "유도", "무지개"];

    /// <summary>The picture is a little larger than the cells, for the rim.</summary>
    private static float PictureSide => Look.Layout("board").Width + BoardLook.CellPixels / 2;

    public override string[] Dots => ["Board"];

    public override SceneObject Build()
    {
        var items = new List<Booster.Item>();
        SceneObject sheet = Sheet(
            Head(Words.Of("화면/메뉴/보석판"),
                Well(
                    Icon("swap", 44, Look.Color.Gold),
                    Column(0,
                        Body(Words.Of("화면/글/남은이동"), Look.Color.TextSoft).Unbroken(),
                        Small("").Unbroken().Named("Refill").Get(out SceneObject refill)).GrowX(),
                    Number("", Look.Color.Gold).Named("Moves").Get(out Label moves),
                    Body("", Look.Color.TextSoft).Heavy().Unbroken().Get(out Label most))
                    .Height(76).AtLeast(400),
                Secondary("").Height(Look.Space.Touch).Get(out SceneObject advert).Get(out Label more),
                // An item costs no move, so nobody misses the moves meanwhile. The close button stays free.
                Panel(Body("").Center()).Padded(default).Aligned(.5f, .5f)
                    .Cover(new(0, 0, Look.Space.Touch + Look.Space.Gap, 0)).Hidden().Get(out SceneObject hint)),
            Space(),
            Cells(Gems.Length, ChipHeight, Look.Space.Tight, [.. Gems.Select(GemChip)])
                .Padded(new(0, Look.Space.Tight)).Get(out SceneObject chips),
            Line(0,
                Layers(
                    Layers().Cover().With<RawImage>(_ => { }).Named("Picture").Get(out SceneObject picture),
                    Layers().Cover().With<Flights>(f => f.Hit = false).Get(out Flights flights))
                    .Size(PictureSide).Get(out SceneObject board))
                .Aligned(.5f, .5f),
            Cells(itemTiles.Length, ItemHeight, Look.Space.Gap, [.. itemTiles.Select(key => ItemButton(key, items))])
                .Get(out SceneObject bar),
            Space())
            .Padded(new(Look.Space.Edge, Look.Space.Gap)).With<VerticalLayout>(l => l.Spacing = 0);

        picture.Add<BoardPicture>();
        Booster booster = picture.Add(new Booster { items = [.. items] });
        GoalChips goals = chips.Add<GoalChips>();
        Level level = board.Add(new Level
        {
            field = BoardAssets.Field,
            shuffle = BoardAssets.Shuffle,
            colorGoals = [.. goals.All.Select(chip => new Level.TileGoal(chip.Gem, chip.Icon))],
        });
        MovesLeft left = board.Add(new MovesLeft { level = level });
        sheet.Add(new MusicPlay { start = "sound/music_board", autoRestore = true });
        sheet.Add<DayChange>().onNewDay.Bind(level.CountAsOpened);
        foreach (GoalChip chip in goals.All) flights.Pictures[chip.Gem] = chip.Icon.Object.Get<Image>()!.Sprite!;

        left.onChanged.Bind(count =>
        {
            moves.Text = Numbers.Short(count);
            moves.Color = count > 0 ? Look.Color.Gold : Look.Color.Bad;
            most.Text = "/ " + Numbers.Short(MovesLeft.Most);
            bool comes = MovesLeft.Owned(Advert) > 0;
            advert.Get<Button>()!.Interactable = comes;
            // The mark before it goes with the last one, and a bare number would say nothing.
            more.Text = (comes ? "" : "+") + Numbers.Short(GoalChip.RewardOf(Advert).Long(1, 0));
        });
        left.onChanged.Bind(BoardFixture.Tell);
        refill.CountingDown(() => MovesLeft.RefillAt, format: wait => left.Refill is > 0 and var coming
            ? Words.Of("보석판/채움", coming, RemainText.Minutes(wait))
            : Words.Of("보석판/가득"));
        advert.Advertised(Advert, () => level.AdsBooster(Advert)).Named("Advert").Excusing("소환/광고끝");
        BindItems(booster, bar.Add(new ToggleGroup { AllowAllOff = true }), level, hint);
        BindBoard(level, booster, left, goals);
        return sheet.Shaped(wide =>
        {
            // The wide column has room for two rows of each.
            int rows = wide ? 2 : 1;
            GridLayout tools = bar.Get<GridLayout>()!;
            chips.Get<GridLayout>()!.Columns = Gems.Length / rows;
            tools.Columns = itemTiles.Length / rows;
            tools.Cell = tools.Cell with { Y = wide ? WideItemHeight : ItemHeight };
        });
    }

    private static Tile[] Gems => Array.FindAll(Manager.Instance!.Tiles, tile => tile.IsBaseColor);

    private static SceneObject GemChip(Tile gem)
    {
        ListReader reward = GoalChip.RewardOf(gem.Key);
        string good = reward.String(0, "")!;
        return Row(
            Icon("look/board/" + gem.Sprite, 60).Pin(0, .5f, Look.Space.Tight),
            Icon("next", 28, Look.Color.TextOff).Pin(0, .5f, 76).Hidden().Get(out SceneObject gives),
            Icon("gold", 44).With<Image>(i => i.Sprite = ItemLook.Of(good).Icon)
                .Pin(.5f, .5f, 42, -20).Get(out SceneObject icon),
            Small("").Heavy().Right().Unbroken().Halo().Pin(1, 1, -12, -8).Fitted().Get(out Label text))
            .Named(gem.Key)
            .With<Passage>(_ => { })
            .With(new GoalChip { Gem = gem, Good = good, Icon = icon.Rect!, Text = text })
            .Clickable(Explain)
            .Shaped(Arrange);

        void Explain() => Toast.Show(Words.Of("설명/보석판_보상",
            BlackboardNet.BoardParts(Tables.Of("Match3")), Words.Of("아이템이름/" + good), reward.Long(1)));

        // A wide chip reads as one line: the gem, what it gives, how much so far.
        void Arrange(bool wide)
        {
            gives.Active = wide;
            icon.Size(wide ? 60 : 44).Pin(.5f, .5f, wide ? -28 : 42, wide ? 0 : -20);
            text.Object.Pin(1, wide ? .5f : 1, wide ? -Look.Space.RowPad : -12, wide ? 0 : -8);
        }
    }

    private static SceneObject ItemButton(string key, List<Booster.Item> items)
    {
        SceneObject button = Row(
            Icon("look/board/" + Look.Gem(key), 88).Get(out Image icon),
            Column(0,
                Line(0,
                    Heading(Words.Of("아이템이름/" + key)).Unbroken().GrowX().Hidden().Get(out SceneObject name),
                    Heading("×").Unbroken().Get(out Label times),
                    Heading("").Unbroken().Get(out Label count)).Aligned(1, .5f),
                Small(Words.Of("아이템설명/" + key)).Hidden().Get(out SceneObject about)).GrowX(),
            Box(Color.White).With<Image>(i => i.Sprite = Content.Sprite("look/ui/cell_select")).Cover(new(-4)).Hidden()
                .Get(out SceneObject rim))
            .Named(key);
        button.Add<TapLook>();
        button.Add<FocusRim>();
        Toggle toggle = button.Add<ToggleInteractable>(t =>
        {
            t.Sound = "tab";
            t.ShownOn = rim;
        });
        button.Excusing("설명/도구_없음");

        DataReference stock = DataReference.Parse("User/매치3/" + key);
        var item = new Booster.Item { text = count, toogle = toggle, tramsmuteTile = key, count = stock };
        item.onCount.Bind(owned =>
        {
            (times.Text, times.Color) = owned > 0 ? ("×", Look.Color.TextMain) : ("0", Look.Color.TextOff);
            (icon.Grey, icon.Color) = owned > 0 ? (0, Color.White) : (.6f, Color.White.WithAlpha(.4f));
        });
        items.Add(item);
        return button.Shaped(wide => name.Active = about.Active = wide);
    }
}
