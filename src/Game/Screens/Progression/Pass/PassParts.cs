using Brix.Kit;
using Brix.Q5;
using Brix.UI;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>What the pages of all passes are made of.</summary>
internal static class PassParts
{
    public const float StripHeight = 280;
    private const float HeadHeight = 84, Foot = 24, StepHeight = 96, RowWidth = CellSize + 20;
    private const float TrackHeight = HeadHeight + CellSize + Foot;
    private const int GoldenFrame = 5, GeneralFrame = 2;

    public static string TitleOf(string product) => (string)Table.DataFind(Data.Root, 0, "Shop", product, "Title")!;

    /// <summary>The golden and the general track, whose names stand still while the rows scroll over them.</summary>
    /// <param name="step">How a row's label is worded: "Lv.{0}".</param>
    /// <param name="locked">Says why the golden track is closed.</param>
    public static SceneObject Tracks(
        string step, out SceneObject row, out ScrollRectPosition position, out SceneObject locked) =>
        Layers(
            Track(
                Heading(Words.Of("패스/금빛"), Look.Color.GoldText).GrowX(),
                Line(Look.Space.Tight,
                    Small(Words.Of("패스/사면열림")).Unbroken(),
                    Icon("lock", 36, Look.Color.Gold)).Get(out locked)).AlongTop(0, TrackHeight),
            Track(Heading(Words.Of("패스/일반"))).AlongBottom(0, TrackHeight),
            ScrollSideways(0, SceneObject.Template(() => PassRow(step)).Get(out row))
                .Cover(new(Look.Space.Tight, 0)).With<ScrollRectPosition>(_ => { }).Get(out position))
            .Height(2 * TrackHeight + StepHeight);

    /// <summary>The button that claims all, beside the one that shows the price of the golden track.</summary>
    public static SceneObject Buttons(out Button all, out Button buy, out Product product)
    {
        SceneObject line = Line(Look.Space.Gap,
            Secondary(Words.Of("화면/버튼/모두받기")).Named("All").Height(112).GrowX(2)
                .Excusing("미션/받을것없음").TakenByEnter().Get(out all),
            Primary(null,
                Heading(Words.Of("패스/사기"), Look.Color.TextOnGold).Unbroken(),
                Heading("", Look.Color.TextOnGold).Unbroken().Get(out Label price))
                .Named("Buy").Height(112).GrowX(3).Get(out Button button));
        buy = button;
        product = button.Object.Add<Product>();
        product.onUpdatePrice.Bind(text =>
        {
            price.Text = text;
            button.Interactable = true;
        });
        product.onDisabled.Bind(() => button.Interactable = false);
        return line;
    }

    /// <summary>Lets a page open the product popup above all popups; a closed one is gone.</summary>
    public static AddressableSpawn ProductSpawner(SceneObject page)
    {
        SceneEvent<SceneObject> spawned = new();
        spawned.Bind(popup => popup.Get<PopupWindow>()!.onHidden.Bind(popup.Get<BrixObject>()!.Release));
        return page.Add<AddressableSpawn>(spawn => spawn.objects.Add(
            new(new(ProductPopup.Address), MainScreen.Instance!.Popups, option: ObjectSpawn.Option.위치보존)
            {
                onSpawned = spawned,
            }));
    }

    private static SceneObject Track(params ReadOnlySpan<SceneObject?> head) => Panel(Line(Look.Space.Gap, head));

    private static SceneObject PassRow(string step) =>
        Layers(
            Reward(GoldenFrame).Named("골드Item").Pin(.5f, 0, 0, HeadHeight),
            Step(step).Named("진행Item").AlongTop(TrackHeight, StepHeight),
            Reward(GeneralFrame).Named("일반Item").Pin(.5f, 1, 0, -Foot))
            .Size(RowWidth, 2 * TrackHeight + StepHeight).Hidden();

    /// <summary>Its frame tells the track, not the grade.</summary>
    private static SceneObject Reward(int frame) =>
        Layers(
            Cell(frame).Get(out ItemCell cell).With<ItemFixed>(item =>
            {
                item.tooltip = false;
                item.icon = cell.Picture;
                item.text = cell.CountText;
                item.grade = cell.GradeText;
            }),
            Darkened().Tint(Color.White.WithAlpha(.3f)).Named("block"),
            Icon("lock", 40).Named("Lock").Pin(1, 0, -10, 10),
            Darkened(Icon("check", 80, Look.Color.Good).Pin(.5f, .45f)).Named("Check"),
            Rim(Dot()).Named("Ready")).Size(CellSize).Clickable();

    private static SceneObject Step(string wording)
    {
        const float Thick = 20;
        string[] around = wording.Split("{0}");
        SceneObject step = Line(0,
            Box(Look.Color.Well).AlongTop((StepHeight - Thick) / 2, Thick).Get(out Image way),
            TagGold("").Named("Frame").Size(CellSize - 20, 60).Pin(.5f, .5f).Get(out Image frame),
            Body(around[0]).Named("Before"),
            Body(""),
            Body(around[1]).Named("After")).Heavy().Unbroken().Aligned(.5f, .5f);

        // The frame is drawn in gold: this turns it as dark as a well.
        Color well = Look.Color.Well;
        Color gold = Look.Color.Gold;
        Color unlit = new(well.R / gold.R, well.G / gold.G, well.B / gold.B, 1);
        frame.Object.Add<SpriteSerialize>(look => look.colors.AddRange(unlit, Color.White));
        step.Add<ToggleInteractable>(toggle => toggle.Interactable = false).Changed.Bind(Light);
        Light(false);
        return step;

        void Light(bool reached)
        {
            way.Color = reached ? gold : well;
            foreach (Label label in step.GetAllBelow<Label>(inactive: true))
                label.Color = reached ? Look.Color.TextOnGold : Look.Color.TextSoft;
        }
    }
}
