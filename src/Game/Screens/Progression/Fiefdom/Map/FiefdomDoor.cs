using System.Numerics;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;
using static Brix.UI.FiefdomParts;
using static Brix.Widgets;

namespace Brix.UI;

/// <summary>
/// The fiefdom as it looks: a diorama with a marker on each building, and below it the sheet of the chosen one.
/// Built or not, every lot has one control that is called by the building's key.
/// </summary>
internal sealed class FiefdomDoor() : Door(Id, DoorKind.Map)
{
    public const string Id = "Fiefdom";

    private const float ListWidth = 520, ListAbove = 56, PlateHeight = 60;

    public override string[] Dots => [Estate.Records];

    public override SceneObject Build()
    {
        SceneObject screen = Layers(
            Layers(
                Layers().Named("Picture").With<RawImage>(_ => { }).Get(out SceneObject picture),
                Layers().Named("Lots").Size(0).Pin(.5f, .5f).Get(out SceneObject lots),
                Chip(
                    Icon("material", 56),
                    Heading("").Unbroken().Right().AtLeast(140).Counting("User/재료")).Named("material").TellingOf("재료")
                    .Pin(0, 0).Fitted(height: false).Get(out SceneObject goods))
                .Named("Map").With<MapPlace>(_ => { }),
            Layers(
                ListButton(() => Doors.Open(ConstructionDoor.Id))
                    .Size(ListWidth, BuildingSheets.FootHeight).Pin(.5f, 1, 0, -ListAbove).Get(out Button list),
                Body("", Look.Color.TextSoft).Center().Halo()
                    .AlongBottom(ListAbove + BuildingSheets.FootHeight + Look.Space.Gap, PlateHeight)
                    .Get(out Label hint)).Get(out SceneObject foot),
            Column(Look.Space.Gap,
                Head(Word("건설목록")),
                ConstructionDoor.Rows(out BuildingArchitectureItem row).RoomForDots().Grow())
                .Named("Column").Padded(new(Look.Space.Edge)).Hidden().Get(out SceneObject column),
            Layers().Named("Sheets").Get(out SceneObject sheets));

        FiefdomView view = picture.Add(new FiefdomView { Markers = lots.Rect!, Corner = goods.Rect! });
        // The wide window's map lies beside the column, which has room for the whole construction list.
        BuildingPopup rows = column.Add(new BuildingPopup { Template = row });
        FiefdomPopup map = screen.Add(new FiefdomPopup { View = view, BuildingBtn = list, List = rows });
        view.Buildings = map.Buildings;
        foreach (FieldLot lot in FieldLibrary.Find(FiefdomView.Field).Lots.OrderByDescending(lot => lot.At.Z))
            lots.Holding(Vacancy(lot, map), Marker(lot, map));
        view.onPressed.Bind(() => map.Choose(null));
        map.onUpdated.Bind(() =>
        {
            bool bare = !map.Buildings.Any(building => building.Object.Active);
            list.Object.Get<PressLook>()!.Golden = bare;
            hint.Text = Word(bare ? "빈터안내" : "건물안내");
        });
        map.onChosen.Bind(key => hint.Object.Active = key is null);
        BindSheets(map, sheets);

        map.onChosen.Bind(key => column.Cover(new(0, 0, 0, key is null ? 0 : BuildingSheets.Height)));
        // At once, too, for a key that opens it looks for the first control.
        Arrange(MainScreen.IsWide);
        return screen.Shaped(Arrange);

        void Arrange(bool wide)
        {
            column.Active = wide;
            foot.Active = !wide;
        }
    }

    /// <summary>A building's sheet is made when the building is first chosen.</summary>
    private static void BindSheets(FiefdomPopup map, SceneObject place)
    {
        Dictionary<string, PopupWindow> sheets = [];
        Unfolded open = place.Add(new Unfolded { Fold = () => map.Choose(null) });
        open.Enabled = false;
        map.View.Covered = ListAbove + BuildingSheets.FootHeight;
        map.onChosen.Bind(key =>
        {
            // Only the tap is heard when one building's sheet takes the place of another.
            PopupWindow? before = sheets.Values.FirstOrDefault(sheet => sheet.Popup);
            if (key is not null) before?.Object.Hush();
            before?.Close();
            open.Enabled = key is not null;
            map.BuildingBtn.Object.Active = key is null;
            map.View.Covered = key is null ? ListAbove + BuildingSheets.FootHeight : BuildingSheets.Height;
            if (key is null) return;
            PopupWindow chosen = sheets.GetValueOrDefault(key)
                ?? (sheets[key] = BuildingSheets.Of(key, place, map.ShowList));
            chosen.Object.ToFront();
            if (before is not null) chosen.Object.Hush();
            chosen.Popup = true;
        });
    }

    private static SceneObject Marker(FieldLot lot, FiefdomPopup map)
    {
        SceneObject marker = Picture(0).Named(lot.Name).Hidden().Get(out SpriteSerialize picture).Holding(
            Chip(
                Panel().With<Image>(i => i.Sprite = Content.Sprite("look/ui/row_on"))
                    .Cover().Hidden().Get(out SceneObject rim),
                Tag("", Look.Color.Info).Height(40).Get(out Label grade),
                Body("", Look.Color.GoldText).Heavy().Unbroken().Get(out Label name),
                Icon("check", 40, Look.Color.Good).Named("Done").Hidden().Get(out SceneObject done),
                Timer().Get(out SceneObject timer).Get(out Label time))
                .Padded(new(12, 0, 22, 0)).Height(PlateHeight).Get(out SceneObject plate));

        picture.option = SpriteSerialize.Option.ApplySpritePivot;
        marker.Clickable().Get(out Button button).Add(new NotificationReceive { stickTarget = plate.Rect });
        // The diorama shows it, behind what stands before it; its shade tells a press there too.
        picture.Image.Color = Color.Clear;
        picture.Image.Hit = false;
        marker.Add<OvalHitArea>();
        FiefdomBuilding building = null!;
        timer.CountingDown(() => building.TimeRequired, () => building.SetData(), Estate.StepTime)
            .Get(out Countdown remain);
        building = marker.Add(new FiefdomBuilding
        {
            fName = lot.Name,
            Icon = picture,
            Btn = button,
            LvTxt = grade,
            NameTxt = name,
            TimerObj = timer,
            Done = done,
            TimerTxt = time,
            RemainTime = remain,
        });
        button.Clicked.Bind(() => map.Visit(building));
        map.onChosen.Bind(key => rim.Active = key == lot.Name);
        map.Buildings.Add(building);
        PlacePlate(plate, lot);
        return On(lot, marker).Dotted($"{Estate.Records}/{lot.Name}", $"Guide/{Estate.Records}/{lot.Name}");
    }

    /// <summary>
    /// Above a building at the back. The two in front have theirs below, and long names grow away from each other.
    /// </summary>
    private static void PlacePlate(SceneObject plate, FieldLot lot)
    {
        if (lot.At.Z >= 0)
        {
            plate.Pin(.5f, 0, 0, -PlateHeight).Fitted(height: false);
            return;
        }
        float side = MathF.Sign(lot.At.X), inward = MathF.Abs(PictureSpace.Seen(lot.At).X) - Look.Space.Edge;
        plate.Pin(.5f, 1, -side * inward, PlateHeight).Fitted(height: false).Rect!.Pivot = new((1 - side) / 2, 0);
    }

    /// <summary>
    /// Stands on a lot until its building does, and tells how far that is. It leads to the construction list, or sets
    /// the finished building down.
    /// </summary>
    private static SceneObject Vacancy(FieldLot lot, FiefdomPopup map)
    {
        // A sign keeps off the lantern, which reaches from the middle to the lot behind it.
        const float LeansOut = 1.45f;
        SceneObject sign = SignButton("plus", Choose)
            .Named(lot.Name)
            .Holding(
                Tag(Estate.Of(lot.Name).Name).Pin(.5f, 0, 0, -50).Fitted(height: false),
                // Below the sign it would lie over the name of the lot in front.
                Timer().Pin(.5f, 0, 0, -94).Get(out SceneObject timer));
        Image picture = sign.Find("Icon")!.Get<Image>()!;
        timer.CountingDown(Estate.PathOf(lot.Name, Estate.StepEnd), Show, Estate.StepTime);
        map.onUpdated.Bind(Show);
        Show();
        return On(lot, sign, LeansOut).DottedForStep(lot.Name);

        void Choose()
        {
            if (!Estate.Of(lot.Name).IsReady) map.ShowInList(lot.Name);
            else if (Estate.Finish(lot.Name)) Audio.Play("level_up");
        }

        void Show()
        {
            Estate estate = Estate.Of(lot.Name);
            sign.Active = estate.Level == 0;
            timer.Active = estate.IsUnderway;
            string shown = timer.Active ? "sleep" : estate.IsReady ? "check" : "plus";
            picture.Sprite = Content.Sprite("look/icons/" + shown);
        }
    }

    private static SceneObject Timer() =>
        Tag("").Named("Timer").With<Label>(label => label.Color = Look.Color.Info)
            .Pin(.5f, 1, 0, 48).Fitted(height: false).Hidden();

    private static SceneObject On(FieldLot lot, SceneObject part, float away = 1)
    {
        Vector2 seen = PictureSpace.Seen(lot.At);
        return part.Pin(.5f, .5f, seen.X, -seen.Y * away);
    }
}
