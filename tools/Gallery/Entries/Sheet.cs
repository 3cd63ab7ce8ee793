using Brix;
using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Gallery.Entries;

/// <summary>Every widget of the component sheet in all its states on one page.</summary>
public sealed class Sheet : IEntry
{
    private static readonly string[] Icons =
    [
        "gold", "gem", "mileage", "exp", "material", "summon_stone", "entry_ticket",
        "haste_ticket", "gear_stone", "skill_stone", "chest", "dungeon_key",
        "quest_scroll", "partner_exp", "stat_attack", "stat_health", "stat_defense",
        "stat_speed", "stat_crit", "stat_regen", "menu_summon", "menu_shop", "menu_fiefdom",
        "menu_adventure", "menu_puzzle", "menu_mission", "menu_pass", "menu_ranking",
        "menu_attendance", "menu_roulette", "menu_mail", "menu_buff", "menu_speed", "menu_partner",
        "close", "back", "next", "prev", "swap", "plus", "minus", "check", "lock", "info", "chat",
        "friend", "settings", "sound", "music", "bell", "shake", "ad", "sleep", "speed", "auto",
        "reset", "star", "skill_fireball", "skill_heal", "skill_dash", "skill_whirl", "skill_meteor",
        "skill_thunder", "skill_empty", "skill_locked", "weapon_wood", "weapon_iron",
        "weapon_moon", "weapon_hammer", "shield_lid", "shield_star", "cloak_travel", "cloak_night",
        "artifact_hourglass", "artifact_compass", "artifact_acorn", "artifact_bell", "face_hero", "face_healer",
        "face_archer", "face_guard",
    ];

    private static readonly string[] Board =
    [
        "gem_red", "gem_yellow", "gem_green", "gem_blue", "gem_purple",
        "gem_white", "boost_line_h", "boost_line_v", "boost_blast",
        "boost_homing", "boost_sweep", "crate", "floor_a", "floor_b",
        "border_line", "border_edge", "border_dot", "border_diagonal",
    ];

    private static readonly string[] Items =
    [
        "weapon_wood", "shield_lid", "cloak_travel", "weapon_moon",
        "artifact_compass", "shield_star", "cloak_night", "artifact_acorn",
    ];

    public string Name => "sheet";

    public void Build(SceneObject canvas) =>
        Layers(
            Box(Color.Lerp(Look.Color.Night1, Look.Color.Night2, .55f)).Cover(),
            Number("색, 아이콘, 보석, 틀").At(32, 20, 600, 52),
            Colors().At(32, 88, 1016, 84),
            Cells(12, 84, 0, [.. Icons.Select(i => Layers(Icon(i, 76).Pin(.5f, .5f)))]).At(24, 186, 1032, 672),
            Well().At(24, 874, 1032, 204),
            Cells(9, 95, 0, [.. Board.Select(b => Layers(Icon("look/board/" + b, 88).Pin(.5f, .5f)))])
                .At(32, 880, 1000, 190),
            Cells(8, 160, 8,
                [
                    .. Items.Select((item, i) => Column(0,
                        Layers(Cell(i + 1, item, size: 122).Pin(.5f, 0)).Height(122),
                        Small(Look.Grades[i].Name).Center())),
                ])
                .At(24, 1096, 1032, 160),
            Line(12, Buttons()).At(24, 1270, 1032, 96),
            Line(12, Controls()).At(24, 1384, 1032, 80),
            Line(12, Rows()).At(24, 1482, 1032, 84),
            Line(12, Frames()).At(24, 1582, 1032, 122),
            Line(18, Talk()).At(24, 1722, 1032, 80),
            Line(24, Sizes()).At(32, 1816, 1020, 72))
        .Cover().Under(canvas);

    private static SceneObject Colors()
    {
        LookColors c = Look.Color;
        (string Name, Color Color)[] colors =
        [
            ("밤 0", c.Night0), ("밤 1", c.Night1), ("밤 2", c.Night2), ("밤 3", c.Night3),
            ("밤 4", c.Night4), ("밤 5", c.Night5), ("안개", c.TextSoft),
            ("크림", c.TextMain), ("금", c.Gold), ("잎", Look.Clay("leaf").Base), ("산호", Look.Clay("coral").Base),
            ("하늘", Look.Clay("sky").Base), ("자두", Look.Clay("plum").Base), ("먹", c.Ink),
        ];
        return Cells(colors.Length, 84, 0,
            [
                .. colors.Select((x, i) => Layers(
                    Box(x.Color).Cover(),
                    Small(x.Name, i is < 6 or 13 ? c.TextMain : c.Ink).Heavy().Center().Unbroken().Cover())),
            ]);
    }

    private static SceneObject[] Buttons() =>
    [
        Primary("강화").Width(200),
        Held(Primary("눌림").Width(160)),
        Secondary("장착").Width(190),
        Held(Secondary("눌림").Width(160)),
        Off(Secondary("최대").Width(170)),
        Layers(Layers().At(0, 34, 26, 26).Holding(Dot())).Size(80, 96),
    ];

    private static SceneObject[] Controls() =>
    [
        Tabs(Tab("무기"), Tab("방패")).Width(328),
        Switch(on: true),
        Switch(),
        Column(10, Bar(BarColor.Gold, .7f), Bar(BarColor.Leaf, .45f)).Width(290),
        SliderBar(.3f).Width(140),
    ];

    private static SceneObject[] Rows() =>
    [
        Row(Body("줄").Center().GrowX()).Size(240, 84),
        RowOn(Body("고른 줄").Center().GrowX()).Size(240, 84),
        Field("입력 칸", kind: TextKind.Body).Size(240, 84),
        ToastFrame("보석이 부족해요", TextKind.Body).Width(276),
    ];

    private static SceneObject[] Frames() =>
    [
        Panel(Body("판").Center().Grow()).Size(220, 118),
        Framed("popup", "창").Size(220, 122),
        Bubble("힘내요!").Size(236, 122),
        Tooltip("도움말").Size(180, 118),
        Layers(States.Chosen(Cell(0, size: 100))).Size(100, 100),
    ];

    private static SceneObject[] Talk() =>
    [
        ChatOther("같이 갈래요?", TextKind.Body).Size(328, 80),
        ChatMe("좋아요!", TextKind.Body).Size(258, 80),
        Chip(Icon("gold", 56), Heading("918,204C")),
        Tag("새"),
        TagGold("2배"),
    ];

    private static SceneObject[] Sizes() =>
        [Display("큰 제목 52"), Title("제목 46"), Number("수 40"), Heading("소제목 34"), Body("본문 30"), Small("작은 글 26")];

    private static SceneObject Framed(string frame, string text)
    {
        SceneObject part = Layers(Body(text).Center().Cover());
        part.Add<Image>(i => i.Sprite = Content.Sprite("look/ui/" + frame));
        return part;
    }

    /// <summary>A button as it looks while it is held down.</summary>
    private static SceneObject Held(SceneObject button)
    {
        button.Add<Hold>();
        return button;
    }

    private static SceneObject Off(SceneObject button) => button.With<Button>(b => b.Interactable = false);

    private sealed class Hold : Component
    {
        protected override void OnStarted() => Object.Get<PressLook>()!.Show(SelectState.Pressed);
    }
}
