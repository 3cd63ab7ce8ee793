using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;
using static Brix.StatParts;
using static Brix.Widgets;

namespace Brix;

/// <summary>The hero's first page: his level above, and below it the stats on which he spends his points.</summary>
internal sealed class GrowthDoor() : PageDoor("Growth", "Character", 0, "화면/탭/성장")
{
    private const float LevelUpWidth = 248, UpWidth = 216;

    public override string[] Dots => ["Char/Growth", "Guide/User/LV", "Guide/User/성장레벨"];

    public override SceneObject Build()
    {
        SceneObject page = Column(Look.Space.Gap,
            Panel(Line(Look.Space.Edge,
                Layers(Face(Q5.UserIcon.Target.주인공, 152).Pin(.5f, .5f).Get(out SceneObject face)).Size(152),
                Column(Look.Space.Tight,
                    Title("").Unbroken().Counting("User/LV", "Lv.{0}"),
                    Bar(BarColor.Leaf, 0, 36).Get(out SceneObject bar),
                    Body("", Look.Color.TextSoft).Unbroken().Get(out Label exp)).GrowX(),
                Primary(Words.Of("화면/버튼/레벨업")).Named("LevelUp").Size(LevelUpWidth, 108)
                    .Dotted("Guide/User/LV").Get(out Button levelUp),
                Topped().Size(LevelUpWidth, 108).Get(out SceneObject top))),
            Line(Look.Space.Gap,
                Body(Words.Of("화면/글/남은포인트"), Look.Color.TextSoft).Unbroken(),
                Number("", Look.Color.Gold).Counting("User/포인트").GrowX(),
                Ratios(ratio => GrowthLevels.Instance!.Ratio = ratio)).Padded(new(Look.Space.Tight, 0, 0, 0)),
            Scroll(12, SceneObject.Template(GrowthRow).Get(out GrowthLevel first)));

        face.Get<Q5.UserIcon>()!.icon.Object.Add<PlayerFace>();
        DictionaryReader settings = Settings;
        GrowthLevels list = page.Add(new GrowthLevels
        {
            item = first,
            expLabel = exp,
            expProgress = bar.Add<BarProgress>(),
            expTable = DataReference.Parse(settings.String("expTable", "")),
            properties =
            [
                .. settings.Entries("GrowthLevels", "dataCurve")
                    .Select(entry => new GrowthLevels.PropertyCurve(entry.Stat, entry.Formula)),
            ],
        });
        list.onEnableLevelUp.Bind(enough => levelUp.Interactable = enough);
        list.onMaxLevel.Bind(() =>
        {
            levelUp.Object.Active = false;
            top.Active = true;
        });
        list.onRaised.Bind(() => Swell.Play(face, "level_up"));
        levelUp.Object.Repeating(list.LevelUp).Excusing("성장/경험치부족");
        return page;
    }

    private static SceneObject GrowthRow()
    {
        SceneObject part = StatLine(out Stat stat,
            ResetSign().Get(out Button reset),
            Secondary(null, Heading("", Look.Color.GoldText).Unbroken().Get(out Label gain))
                .Named("Up").Width(UpWidth).Get(out Button up),
            Topped().Width(UpWidth).Get(out SceneObject top));

        GrowthLevel row = part.Add(new GrowthLevel
        {
            icon = stat.Icon,
            title = stat.Title,
            level = stat.Level,
            property = stat.Property,
            gain = stat.Gain,
        });
        CheerWhenRaised(row);
        row.onGain.Bind(levels =>
        {
            up.Interactable = levels > 0;
            gain.Text = $"+{Math.Max(1, levels)}";
        });
        row.onEnableReset.Bind(raised => reset.Interactable = raised);
        row.onIsMax.Bind(max =>
        {
            up.Object.Active = !max;
            top.Active = max;
            row.property.Color = max ? Look.Color.Gold : Look.Color.Good;
        });
        up.Object.Repeating(row.LevelUp).WhenLocked(() => Toast.Show(Words.Of("성장/포인트없음")));
        reset.Clicked.Bind(row.ResetLevel);
        part.Add(new NotificationReceive { stickTarget = up.Object.Rect });
        return part.Dotted("Guide/User/성장레벨/{Name}");
    }
}
