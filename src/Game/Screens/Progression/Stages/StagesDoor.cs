using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;
using static Brix.Widgets;

namespace Brix;

/// <summary>
/// The stage list: a chapter's picture and name with the way to its neighbours, and a row for each of its stages.
/// </summary>
internal sealed class StagesDoor() : PageDoor("Stages", host: "Adventure", order: 0, title: "화면/탭/스테이지")
{
    private const float StripHeight = 300, RowHeight = 208, DropSize = 64, Sign = 96, ButtonWidth = 216;
    private const float BarWidth = 300, BarPlace = 104;

    /// <summary>Five whole rows stand in a wide column.</summary>
    private const float WideRowHeight = 189;
    private const float LockedAlpha = .55f;

    public override SceneObject Build()
    {
        SceneObject page = Column(Look.Space.Gap).Named("Stages").Grow();
        SceneEvent shown = new(), left = new();
        page.Add<BehaviourEvent>(life => life.events.AddRange(
            new(BehaviourEvent.Behaviour.Enable, shown), new(BehaviourEvent.Behaviour.Disable, left)));
        Chapter chapter = null!;
        page.Holding(
            Strip(null, StripHeight,
                FieldView(null, .54f, new(.7f, .14f)).Get(out DioramaImage place),
                Title("").Halo().Unbroken().Named("ChapterName").Clickable(() => chapter.ShowLastStage())
                    .Get(out Label name).Pin(0, 0, Look.Space.Edge, Look.Space.Edge).Fitted(),
                Line(Look.Space.Gap,
                    Bar(BarColor.Gold, 0, 28).Width(BarWidth).Get(out BarFill share),
                    Body("").Heavy().Halo().Unbroken().Get(out Label cleared)).Aligned(0, .5f)
                    .Pin(0, 0, Look.Space.Edge, BarPlace).Fitted(),
                SignButton("prev", () => chapter.NextChapter(-1)).Named("PrevChapter"),
                SignButton("next", () => chapter.NextChapter(1)).Named("NextChapter")).Aligned(0, 1),
            Scroll(12, SceneObject.Template(() => StageRow(stage => chapter.EntryStage(stage))).Get(out StageItem row))
                .With<ScrollRectPosition>(_ => { }));

        chapter = page.Add(new Chapter { stageItem = row });
        shown.Bind(chapter.FollowPlayer);
        // The last morning may come while the list is open.
        shown.Bind(() => WorldScene.Flow!.onOpened.Add(ShowPlace));
        left.Bind(() => WorldScene.Flow?.onOpened.Remove(ShowPlace));
        chapter.onChapter.Bind(text =>
        {
            name.Text = text;
            share.Value = (float)chapter.Cleared / chapter.Count;
            cleared.Text = $"{chapter.Cleared} / {chapter.Count}";
            ShowPlace();
        });
        chapter.onEntryStage.Bind(AdventureDoor.Enter);
        return page.Shaped(_ => chapter.KeepInSight());

        void ShowPlace()
        {
            place.Field = Place.OfChapter(chapter.chapterIndex);
            foreach (StageItem stage in page.GetAllBelow<StageItem>()) stage.ShowHere();
        }
    }

    private static SceneObject StageRow(Action<StageItem> enter)
    {
        SceneObject row =
            Row(
                RowOn().Cover().Get(out SceneObject marked),
                Well(
                    Icon("check", 48, Look.Color.Good).Get(out SceneObject check),
                    Number("", Look.Color.Gold).Get(out Label number),
                    Icon("lock", 48, Look.Color.TextOff).Get(out SceneObject padlock))
                .Padded(default).Aligned(.5f, .5f).Size(Sign),
                Column(Look.Space.Tight,
                    Line(Look.Space.Tight,
                        Heading("").Unbroken().Get(out Label title),
                        Icon("face_hero", 44).With<PlayerFace>(_ => { }).Hidden().Get(out SceneObject here)),
                    Line(Look.Space.Gap,
                        Paid("골드", out ItemFixed gold),
                        Paid("경험치", out ItemFixed exp),
                        Paid("동료경험치", out ItemFixed partner),
                        Paid("보물상자_경험치", out ItemFixed chestExp)),
                    Line(Look.Space.Tight, SceneObject.Template(Drop).Get(out ItemFixed drop)))
                    .GrowX().With<CanvasGroup>(_ => { }).Get(out CanvasGroup pays),
                Secondary("").Named("Revisit").Width(ButtonWidth).Get(out Button revisit),
                Primary("").Named("Challenge").Width(ButtonWidth).Get(out Button challenge),
                Body("", Look.Color.TextOff).Center().Saying("String/필드표시/잠김")
                    .Width(ButtonWidth).Get(out SceneObject locked))
            .Height(RowHeight).Hidden();
        row.Shaped(wide => row.Height(wide ? WideRowHeight : RowHeight));

        StageItem item = row.Add(new StageItem
        {
            title = title,
            Here = here,
            gold = gold,
            exp = exp,
            partner = partner,
            chestExp = chestExp,
            item = drop,
        });
        LeadThere(revisit, "String/필드표시/다시가기");
        LeadThere(challenge, "String/화면/버튼/도전");
        item.onOpen.Bind(open =>
        {
            check.Active = revisit.Object.Active = item.openCompare < 0;
            marked.Active = number.Object.Active = challenge.Object.Active = item.openCompare == 0;
            padlock.Active = locked.Active = !open;
            pays.Alpha = open ? 1 : LockedAlpha;
            number.Text = $"{Server.BlackboardNet.FieldIndex(row.Name) + 1}";
        });
        return row;

        void LeadThere(Button button, string word)
        {
            button.Clicked.Bind(() => enter(item));
            // Back to the fight, or into another when this one is just lost.
            button.Object.WhenLocked(() => enter(item));
            item.onHere.Bind(here =>
            {
                button.Interactable = !here;
                button.Object.Saying(here ? "String/필드표시/싸우는중" : word);
            });
        }
    }

    /// <summary>Too small for words: its frame tells the grade, and its count or chance stands beside it.</summary>
    private static SceneObject Drop()
    {
        SceneObject part = Line(4,
            Cell(1, size: DropSize).Get(out ItemCell cell),
            Small("", Look.Color.TextMain).Heavy().Unbroken().Get(out Label amount));
        part.Add(new ItemFixed { frame = cell.Frame, icon = cell.Picture, text = amount });
        return part;
    }

    private static SceneObject Paid(string goods, out ItemFixed amount)
    {
        SceneObject part = Amount(36, TextKind.Small, tooltip: true).Get(out amount);
        amount.SetIconAndFrame(goods);
        return part;
    }
}
