using System.Numerics;
using Brix;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Gallery.Entries;

/// <summary>The main screen over a fight, in windows of every shape.</summary>
public sealed class MainScreen : IEntries
{
    public IEnumerable<IEntry> All =>
    [
        new Shape("main", 1080, 1920), new Shape("main-smallest", 540, 960), new Shape("main-tall", 1080, 2400),
        new Shape("main-square", 1440, 1440), new Shape("main-wide", 1920, 1080),
    ];

    private sealed record Shape(string Name, int Width, int Height) : IEntry
    {
        public (int Width, int Height) Size => (Width, Height);

        public float At => .23f;

        public void Build(SceneObject canvas)
        {
            FieldFights.Meadow.Build(Free);
            if ((float)Width / Height >= Look.Reference.WideFromAspect) BuildWide(canvas);
            else BuildTall(canvas);
        }
    }

    /// <summary>What the interface leaves free, in pixels of the window. Extra height goes to the fight.</summary>
    private static Rect Free()
    {
        var (fit, window) = (new WindowFit(), new Vector2(Screen.Width, Screen.Height));
        bool wide = fit.ShapeOf(window) == WindowShape.Wide;
        Rect area = wide ? fit.Scene(window) : fit.Column(window), main = Look.Layout("freeMain");
        (float below, float above) = wide ? (383, 118) : (Look.Reference.Height - main.YMax, main.Y);
        float scale = fit.Scale(window);
        return new(area.X * scale, below * scale, area.Width * scale, (area.Height - below - above) * scale);
    }

    private static void BuildTall(SceneObject canvas) =>
        Layers(
            TopBar().Top(24),
            StageChip().Pin(.5f, 0, 0, 140).Fitted(),
            Side(0, ("menu_speed", "1.5배속"), ("menu_buff", "버프 3/5")).Pin(0, 0, 24, 276).Fitted(),
            Side(1, ("menu_mission", "미션"), ("menu_mail", "우편")).Pin(1, 0, -24, 276).Fitted(),
            SideButton("chest", "받기", color: Look.Color.Gold).Badged().Pin(0, 1, 24, -776).Fitted(),
            Line(24, SideButton("menu_attendance", "출석"), SideButton("menu_pass", "패스")).Pin(1, 1, -24, -776).Fitted(),
            Guide().Bottom(648, 104),
            Dock().Bottom(184, 440, edge: 0),
            Bottom().Bottom(0, 184, edge: 0))
        .InColumn().Under(canvas);

    private static void BuildWide(SceneObject canvas) =>
        canvas.Holding(
            Layers(
                TopBar().Top(16),
                StageChip().Pin(.5f, 0, 0, 16).Fitted(),
                Side(0, ("menu_speed", "1.5배속"), ("menu_buff", "버프 3/5"), ("chest", "받기")).Pin(0, 0, 16, 160).Fitted(),
                Side(1, ("menu_mission", "미션"), ("menu_mail", "우편"), ("menu_pass", "패스"), ("menu_attendance", "출석")).Pin(1, 0, -16, 160).Fitted(),
                Guide().Pin(.5f, 1, 0, -196).Size(1032, 104),
                Line(16, Door("menu_puzzle", "보석판", "남은 이동 <color=#FFC44D>28</color>"), Skills().GrowX(), Door("quest_scroll", "퀘스트", "버섯 광산 · 04:32")).Bottom(24, 148))
            .InScene(),
            Column(0, Growth(), Bottom().Height(184)).InColumn());

    private static SceneObject TopBar() =>
        Line(14,
            Chip(Cell(0, "face_hero", size: 84).Badged(), Column(0, Line(10, Heading("달토끼").Unbroken(), Heading("Lv.47", Look.Color.Gold).Unbroken()), Small("전투력 385,170B").Unbroken())).Height(96),
            Space(), Chip(Icon("gold", 56), Heading("918,204C").Unbroken()), Chip(Icon("gem", 56), Heading("12,480").Unbroken().Right().AtLeast(140)));

    private static SceneObject StageChip() =>
        Chip(Column(6, Heading("2-7 잠든 초원").Center(), Line(16, Bar(BarColor.Gold, .6f, 24).GrowX(), Body("3 / 5").Heavy())).Width(400)).Padded(new(40, 0)).Height(108);

    private static SceneObject Side(float align, params (string Icon, string Name)[] buttons) =>
        Column(20, [.. buttons.Select(b => SideButton(b.Icon, b.Name))]).Aligned(align, 0);

    private static SceneObject Guide() =>
        Row(Icon("gem", 72), Column(8, Heading("스테이지 2-10 클리어"), Line(14, Bar(BarColor.Leaf, .7f, 24).GrowX(), Body("7 / 10", Look.Color.TextSoft))).GrowX(), Secondary("바로 가기").Size(204, 84)).Height(104);

    private static SceneObject Dock() =>
        Sheet(
            Skills(),
            Line(16, Door("menu_puzzle", "보석판", "남은 이동 <color=#FFC44D>28</color>").GrowX(), Door("quest_scroll", "퀘스트", "버섯 광산 · 04:32").Badged().GrowX()),
            Line(14, Icon("chat", 44), Body("별사탕", Look.Color.Info).Heavy(), Body("오늘 아레나 몇 등까지 갔어요?").Plain().GrowX(), Icon("next", 40, Look.Color.TextOff)).Clickable());

    private static SceneObject Skills() =>
        Line(16,
            Row(Column(0, Number("2").Center(), Small("프리셋").Center()).GrowX()).Padded(new(0)).Height(132).GrowX(),
            Skill("skill_fireball", .6f), Skill("skill_heal", 0), Skill("skill_dash", .3f), Skill("skill_meteor", 0), Skill("skill_locked", 0),
            RowOn(Column(0, Line(0, Icon("auto", 64)).Aligned(.5f, .5f), Small("자동", Look.Color.TextMain).Heavy().Center()).GrowX()).Padded(new(0)).Height(132).GrowX());

    /// <summary>A skill's tile, dark as far as it is still cooling down.</summary>
    private static SceneObject Skill(string icon, float cooling)
    {
        SceneObject shade = Icon(icon, 140).Pin(.5f, .5f).Tint(Look.Color.Night0.WithAlpha(.65f)).With<Image>(i => (i.Fill, i.FillAmount) = (FillMode.Clockwise, cooling));
        return Layers(Icon(icon, 140).Pin(.5f, .5f), cooling > 0 ? shade : null, cooling > 0 ? Title($"{cooling * 10:0}").Center().Halo().Cover() : null).Height(132).GrowX();
    }

    private static SceneObject Door(string icon, string name, string state) =>
        Row(Icon(icon, 110), Column(4, Heading(name), Body(state, Look.Color.TextSoft)).GrowX()).Height(148).Clickable();

    private static SceneObject Bottom()
    {
        (string Icon, string Name)[] tabs = [("face_hero", "캐릭터"), ("menu_partner", "동료"), ("menu_adventure", "모험"), ("menu_summon", "소환"), ("menu_fiefdom", "영지"), ("menu_shop", "상점")];
        return Layers(
            Box(Look.Color.Well).Cover(),
            Line(0, [.. tabs.Select((t, i) => Column(4, Line(0, i % 2 == 0 && i < 4 ? Icon(t.Icon, 96).Badged() : Icon(t.Icon, 96)).Aligned(.5f, .5f), Body(t.Name, Look.Color.TextSoft).Center()).GrowX().Clickable())]).Padded(new(24, 0)));
    }

    private static SceneObject Growth()
    {
        (string Icon, string Name, string Level, string Value, bool Full)[] rows =
        [
            ("stat_attack", "공격력", "Lv.128 / 200", "+256%", false), ("stat_health", "생명력", "Lv.96 / 200", "+192%", false), ("stat_defense", "방어력", "Lv.40 / 100", "+60%", false),
            ("stat_crit", "치명타 피해", "Lv.25 / 50", "+75%", false), ("stat_speed", "이동속도", "Lv.20 / 20", "+20%", true), ("stat_regen", "회복력", "Lv.32 / 100", "+64%", false), ("gold", "골드 획득", "Lv.18 / 50", "+36%", false),
        ];
        return Sheet(
            Tabs([.. new[] { "성장", "강화", "스킬", "장비", "유물", "승급", "도감" }.Select(t => Tab(t))]),
            Panel(Line(20, Cell(0, "face_hero", size: 158), Column(8, Line(12, Title("Lv.47"), Body("잠꾸러기 검사", Look.Color.TextSoft)), Bar(BarColor.Leaf, .98f), Body("731,408A / 680,000A", Look.Color.TextSoft)).GrowX(), Primary("레벨 업").Width(250))),
            Scroll(12, [.. rows.Select(r => Stat(r.Icon, r.Name, r.Level, r.Value, r.Full))])).Grow();
    }

    private static SceneObject Stat(string icon, string name, string level, string value, bool full) =>
        Row(
            Icon(icon, 96), Column(0, Heading(name), Body(level, Look.Color.TextSoft)).GrowX(), Number(value, full ? Look.Color.Gold : Look.Color.Good).Right(),
            SignButton("reset"), full ? Secondary("최대").Width(218).With<Button>(b => b.Interactable = false) : Secondary(null, Number("+1", Look.Color.GoldText)).Width(218)).Height(132);
}

internal static class Edges
{
    /// <summary>Stretches along the upper edge of what it stands in.</summary>
    public static SceneObject Top(this SceneObject part, float y) => Along(part, 1, -y - 96, 96, 24);

    public static SceneObject Bottom(this SceneObject part, float y, float height, float edge = 24) => Along(part, 0, y, height, edge);

    private static SceneObject Along(SceneObject part, float anchor, float low, float height, float edge)
    {
        RectTransform rect = part.Free().Rect!;
        (rect.AnchorMin, rect.AnchorMax) = (new(0, anchor), new(1, anchor));
        (rect.OffsetMin, rect.OffsetMax) = (new(edge, low), new(-edge, low + height));
        return part;
    }
}
