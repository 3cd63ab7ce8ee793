using Brix.Kit;
using Brix.Server;
using Engine;
using static Brix.Kit.Parts;
using static Brix.UI.FiefdomParts;
using static Brix.Widgets;

namespace Brix.UI;

/// <summary>
/// The low sheets on the map as they look: the building above, its work in the middle, its next step below.
/// </summary>
internal static class BuildingSheets
{
    public const float Height = 660, FootHeight = 108;

    private const float PortraitSize = 232, WorkHeight = 236;
    private const int LevelsInGrade = 10;
    private const string Tomorrow = "영지/내일또";

    /// <summary>Closed at first.</summary>
    /// <param name="showList">Leads to the construction list.</param>
    public static PopupWindow Of(string key, SceneObject place, Action showList)
    {
        SceneObject sheet = Sheet().Named(key + "Sheet").AlongBottom(0, Height), step = Layers();
        var parts = new ArchitectureParts(step, inList: false, PortraitSize);
        sheet.Holding(
            Line(Look.Space.Edge,
                parts.Portrait,
                parts.About.GrowX()).Grow(),
            Work(key, sheet, parts.Item).Height(WorkHeight),
            Line(Look.Space.Gap,
                ListButton(showList).Height(FootHeight),
                step.Holding(parts.Step).Height(FootHeight).GrowX()));

        sheet.Get(out BaseFiefdomPopup popup);
        sheet.Rising().Get(out PopupWindow window);
        // The map has the only close button; a sheet goes with a tap beside it.
        sheet.Find("Close")!.Hidden();
        if (popup is RoyalPalaceFiefdomPopup palace) window.onShown.Bind(palace.OnInfoBtn);
        window.Object.Under(place);
        return window;
    }

    /// <summary>The middle of the sheet. The sheet gets the behaviour that goes with it.</summary>
    private static SceneObject Work(string key, SceneObject sheet, BuildingArchitectureItem step) => key switch
    {
        Estate.Palace => Palace(key, sheet, step),
        Estate.Farm => Farm(key, sheet, step),
        Estate.Hall => Hall(key, sheet, step),
        _ => Shop(key, sheet, step),
    };

    private static SceneObject Palace(string key, SceneObject sheet, BuildingArchitectureItem step)
    {
        SceneObject grades = Grades(Estate.Of(key)).Hidden();
        sheet.Add(new RoyalPalaceFiefdomPopup { Key = key, Architecture = step, InfoObj = grades });
        return grades;
    }

    private static SceneObject Grades(Estate palace) =>
        Cards([.. Enumerable.Range(0, palace.Row.List("기능").Count).Select(grade =>
            Card(
                Line(0,
                    Picture(136).With<SpriteSerialize>(s => s.Sprite = palace.PictureAt(grade))).Aligned(.5f, .5f),
                Small($"{Numbers.Level(grade * LevelsInGrade + 1).Colored(Look.Color.GoldText)} {palace.NameAt(grade)}")
                    .Center().Unbroken()))]);

    private static SceneObject Farm(string key, SceneObject sheet, BuildingArchitectureItem step)
    {
        FiefdomFarmPopup farm = null!;
        SceneObject moves = FixedCell(CellSize, tooltip: false).Get(out ItemFixed cell);
        cell.Icon = Content.Sprite("look/icons/menu_puzzle");
        cell.SetText($"+{BlackboardNet.BoardParts(Tables.Of("Match3"))}");
        SceneObject work = Timed(() => farm, moves, Harvested, out TimedPieces pieces);
        farm = sheet.Add(new FiefdomFarmPopup
        {
            Key = key,
            Architecture = step,
            Btn = pieces.Button,
            BtnTxt = pieces.Caption,
            CostIcon = pieces.CostIcon,
            TimerTxt = pieces.Time,
            Costs = pieces.Costs,
            InfoRemainTxt = pieces.Duration,
            InfoCostTxt = pieces.Cost,
            CountTxt = pieces.Count,
            Timerobj = pieces.Count.Object.Parent!.Parent!,
        });
        farm.onJob.Bind(job => pieces.Left.Active = !job.IsPending);
        farm.Btn.Object.Dotted(Estate.PathOf(Estate.Farm, "강화횟수"), Estate.PathOf(Estate.Farm, Estate.FarmEnd));
        return work;

        string Harvested() => Estate.Of(key).IsOfHighestGrade ? "영지/다가꿈" : "영지/다음단계";
    }

    private static SceneObject Hall(string key, SceneObject sheet, BuildingArchitectureItem step)
    {
        ResearchFiefdomPopup hall = null!;
        SceneObject reward = FixedCell(CellSize).Get(out ItemFixed cell);
        SceneObject work = Timed(() => hall, reward, () => Tomorrow, out TimedPieces pieces);
        hall = sheet.Add(new ResearchFiefdomPopup
        {
            Key = key,
            Architecture = step,
            Btn = pieces.Button,
            BtnTxt = pieces.Caption,
            CostIcon = pieces.CostIcon,
            TimerTxt = pieces.Time,
            Costs = pieces.Costs,
            TimeRequiredTxt = pieces.Duration,
            CostTxt = pieces.Cost,
            RemainCountTxt = pieces.Count,
            Items = cell,
        });
        hall.onJob.Bind(job => pieces.Left.Active = !job.IsPending);
        hall.Btn.Object.Dotted(Estate.PathOf(Estate.Hall, "훈련횟수"), Estate.PathOf(Estate.Hall, Estate.TrainingEnd));
        return work;
    }

    /// <param name="usedUp">The text that says why nothing more can be started.</param>
    private static SceneObject Timed(
        Func<TimedFiefdomPopup> popup, SceneObject yield, Func<string> usedUp, out TimedPieces pieces)
    {
        SceneObject work = Row(
            yield,
            Column(Look.Space.Gap,
                Fact("비용",
                    Icon("gold", 48).Get(out Image icon),
                    Heading("").Unbroken().Get(out Label cost)),
                Fact("시간",
                    Icon("sleep", 48, Look.Color.TextSoft),
                    Heading("").Unbroken().Get(out Label duration))).Padded(new(Look.Space.Gap, 0)).GrowX(),
            Column(Look.Space.Tight,
                Layers(
                    Line(Look.Space.Tight,
                        Small(Word("남은횟수")).Unbroken().Get(out SceneObject left),
                        Number("").Get(out Label count)).Aligned(.5f, .5f),
                    Number("", Look.Color.Info).Center().Hidden()
                        .CountingDown(() => popup().UserRemain, () => popup().UpdateFiefdom(null))
                            .Get(out Label time)).Height(56),
                Secondary(() => popup().Work(), Heading("", Look.Color.GoldText).Unbroken().Get(out Label caption))
                    .Named("Work")
                    .Excusing(() => popup().Job is { IsUsedUp: false } job ? Cost.Shortage(job.Cost) : usedUp())
                        .Get(out Button button))
                .Width(320));

        CostWatch costs = work.Add<CostWatch>();
        costs.onTurned.Bind(() => popup().UpdateFiefdom(null));
        pieces = new(button, caption, icon, time, costs, duration, cost, count, left);
        return work;
    }

    private static SceneObject Fact(string word, SceneObject sign, SceneObject value) =>
        Line(Look.Space.Tight, Body(Word(word), Look.Color.TextSoft).Unbroken().AtLeast(150), sign, value);

    private static SceneObject Shop(string key, SceneObject sheet, BuildingArchitectureItem step)
    {
        SceneObject cards = Cards(SceneObject.Template(() => Product(key)).Get(out GeneralStoreItem card));
        sheet.Add(new StoreFiefdomPopup { Key = key, Architecture = step, Template = card });
        return cards;
    }

    private static SceneObject Product(string key)
    {
        SceneObject card = Card(
            Line(12,
                FixedCell(104).Get(out ItemFixed bought),
                Column(0,
                    Small("", Look.Color.TextMain).Heavy().Get(out Label name),
                    Line(Look.Space.Tight,
                        Small(Word("오늘")).Unbroken(),
                        Small("").Unbroken().Get(out Label count))).GrowX()),
            Secondary(null,
                Heading("", Look.Color.GoldText).Unbroken().Get(out Label caption),
                Amount(44, TextKind.Heading).Get(out ItemFixed price))
                    .Named("Buy").Height(Look.Space.Touch)
                    .Dotted(Estate.PathOf(key, "구입횟수")).Get(out Button buy));

        GeneralStoreItem item = card.Add(new GeneralStoreItem
        {
            Items = [price, bought],
            NameTxt = name,
            CountTxt = count,
            FormatTxt = caption,
            Btn = buy,
            Costs = card.Add<CostWatch>(),
        });
        buy.Object.Excusing(() => item.IsSoldOut ? Tomorrow : Cost.Shortage(item.Price));
        buy.Clicked.Bind(item.OnClick);
        item.Costs.onTurned.Bind(item.ShowPrice);
        return card;
    }

    private static SceneObject Cards(params ReadOnlySpan<SceneObject?> cards) => Cells(3, WorkHeight, 12, cards);

    private static SceneObject Card(params ReadOnlySpan<SceneObject?> children) =>
        Panel(children).With<Image>(i => i.Sprite = Content.Sprite("look/ui/row")).Padded(new(14)).Aligned(.5f, .5f);

    /// <summary>What a building's work over time is shown in.</summary>
    private readonly record struct TimedPieces(
        Button Button, Label Caption, Image CostIcon, Label Time, CostWatch Costs,
        Label Duration, Label Cost, Label Count, SceneObject Left);
}
