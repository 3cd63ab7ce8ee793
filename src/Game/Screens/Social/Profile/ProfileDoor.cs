using Brix.Kit;
using Brix.UI;
using Engine;
using static Brix.Kit.Parts;
using static Brix.Widgets;

namespace Brix.Q5;

/// <summary>A profile as it looks: the party on its field, the player's name, what he wears and can do.</summary>
internal sealed partial class ProfileDoor() : Door(Key, DoorKind.Popup)
{
    public const string Key = "Profile";

    private const float StripHeight = 400, FactHeight = 88;
    private const int SkillSlots = 5, PartnerSlots = 2;

    private static readonly string[] currencies = ["골드", "보석", "마일리지"];

    private static readonly (string Key, string Icon)[] stats =
    [
        ("공격력", "stat_attack"), ("생명력_최대", "stat_health"), ("방어력", "stat_defense"),
        ("회복력", "stat_regen"), ("치명타피해", "stat_crit_damage"), ("이동속도", "stat_speed"),
    ];

    public static UserWindow Window => Doors.Get<UserWindow>(Key);

    public override SceneObject Build()
    {
        SceneObject body = Column(Look.Space.Gap);
        SceneObject popup = Popup(Words.Of("프로필/제목"), body).Popping();
        UserWindow window = popup.Add<UserWindow>();
        body.Holding(
            Party(window),
            Naming(window),
            Gear(window),
            Skills(window),
            Layers(
                Facts(window).Get(out SceneObject facts),
                Wardrobe(window, out SceneObject[] shelves)),
            Layers(
                ShelfButtons(window, facts, shelves).Get(out SceneObject own),
                Offers(window).Hidden().Get(out SceneObject another)));

        CanvasGroup seen = body.Add<CanvasGroup>();
        window.onShow.Bind(filled =>
        {
            seen.Hit = filled && window.User.IsValid;
            seen.Alpha = seen.Hit ? 1 : 0;
        });
        window.onSelf.Bind(() =>
        {
            own.Active = true;
            another.Active = false;
        });
        window.onAnother.Bind(() =>
        {
            own.Active = false;
            another.Active = true;
        });
        return popup;
    }

    private static SceneObject Party(UserWindow window)
    {
        SceneObject strip = Strip(null, StripHeight,
            FieldView("meadow", .92f, new(.5f, .2f)),
            Preview(230).Pin(.5f, 1, -215, -70).Get(out ModelBehaviour left),
            Preview(230, facesLeft: true).Pin(.5f, 1, 215, -70).Get(out ModelBehaviour right),
            Preview(290).Pin(.5f, 1, 0, -44).Get(out ModelBehaviour hero),
            Plate(Small("", Look.Color.TextMain).AsName()).Get(out Label server),
            Space(),
            Plate(Heading("").Unbroken()).Get(out Label stage)).Aligned(0, 0);
        window.player = hero;
        window.partners = [left, right];
        window.ServerText = server;
        window.StageText = stage;
        window.StageFormat = DataReference.Parse("String/필드표시/짧게");
        return strip;

        static SceneObject Plate(SceneObject text) => Chip(text).Padded(new(Look.Space.Edge, 0)).Height(60);
    }

    private static SceneObject Naming(UserWindow window)
    {
        SceneObject line = Line(Look.Space.RowPad,
            Face().Get(out UserIcon face),
            Column(0,
                Line(Look.Space.Gap,
                    Title("").AsName().Get(out Label name),
                    Title("", Look.Color.Gold).Unbroken().Get(out Label level)),
                Line(Look.Space.Tight,
                    Body(Words.Of("프로필/순위"), Look.Color.TextSoft).Unbroken(),
                    Body("").Heavy().Unbroken().Get(out Label place))).GrowX(),
            Icon("IconGrade00").Get(out Image badge)).Named("Player");
        window.Ranker = line.Add(new Ranker
        {
            releaseOnDisable = false,
            icon = face.icon,
            nickname = name,
            lv = level,
            ranking = place,
            grade = badge,
        });
        window.Rank = face;
        face.grade = badge;
        window.NickNameText = name;
        window.LevelText = level;
        window.UnrankedFormat = DataReference.Parse("String/키워드/순위밖");
        return line;
    }

    private static SceneObject Gear(UserWindow window)
    {
        ItemCell[] partners = [.. Enumerable.Range(0, PartnerSlots).Select(_ => Cell(0).Get<ItemCell>()!)];
        SceneObject line = Items(SkillSlots, CellSize,
            Slot(InventoryCell().Get(out InventoryItem weapon)),
            Slot(InventoryCell().Get(out InventoryItem shield)),
            Slot(InventoryCell().Get(out InventoryItem cloak)))
            .Holding([.. partners.Select(cell => cell.Object)]);
        window.WeaponItem = weapon;
        window.ShiledItem = shield;
        window.CloakItem = cloak;
        window.PartnersIcon = [.. partners.Select(cell => cell.Picture)];
        window.PartnersLevelText = [.. partners.Select(cell => cell.LevelText)];
        return line;
    }

    private static SceneObject Skills(UserWindow window)
    {
        SceneObject[] skills = [.. Enumerable.Range(0, SkillSlots).Select(_ =>
            Icon("skill_empty", CellSize).Holding(
                Small("", Look.Color.TextMain).Heavy().Halo().Unbroken().Pin(0, 1, 18, -14).Fitted()))];
        window.SkillsIcon = [.. skills.Select(skill => skill.Get<Image>()!)];
        window.SkillsLevelText = [.. skills.Select(skill => skill.GetBelow<Label>(inactive: true)!)];
        return Items(SkillSlots, CellSize, [.. skills.Select(Slot)]);
    }

    /// <summary>An empty cell, which shows while what lies on it is hidden.</summary>
    private static SceneObject Slot(SceneObject content) => Cell(0).Holding(content.Pin(.5f, .5f));

    private static SceneObject Facts(UserWindow window)
    {
        SceneObject facts = Column(Look.Space.Tight,
            Cells(2, FactHeight, Look.Space.Tight, [.. stats.Select(stat => Stat(stat.Key, stat.Icon))])
                .Get(out SceneObject able),
            Cells(currencies.Length, FactHeight, Look.Space.Tight, [.. currencies.Select(Currency)])
                .Get(out SceneObject owned));
        window.currencies = currencies;
        window.properties = [.. stats.Select(stat => stat.Key)];
        window.PItems =
        [
            .. owned.GetAllBelow<ItemFixed>(inactive: true), .. able.GetAllBelow<ItemFixed>(inactive: true),
        ];
        window.onSelf.Bind(() => owned.Active = true);
        window.onAnother.Bind(() => owned.Active = false);
        return facts;
    }

    private static SceneObject Stat(string key, string icon)
    {
        SceneObject row = Row(
            Icon(icon, 56),
            Small("").GrowX().Get(out Label name),
            Body("").Heavy().Right().AsName().Get(out Label value)).Named(key);
        row.Add(new ItemFixed { tooltip = false, text = name, grade = value });
        return row;
    }

    private static SceneObject Currency(string key)
    {
        SceneObject row = Well(
            Icon("gold", 56).Get(out Image icon),
            Column(0,
                Small("").Unbroken().Get(out Label name),
                Body("").Heavy().Unbroken().Get(out Label amount))).Named(key);
        row.Add(new ItemFixed { tooltip = false, icon = icon, text = name, grade = amount });
        return row;
    }

    private static SceneObject Offers(UserWindow window)
    {
        SceneObject line = Line(12,
            Secondary(Words.Of("프로필/친구요청"), window.OnAddFriend).Named("AddFriend").GrowX().Get(out Button friend),
            Secondary(Words.Of("프로필/귓속말"), window.OnWhisper).Named("Whisper").GrowX().Get(out Button whisper),
            Row(
                Body(Words.Of("프로필/차단"), Look.Color.TextSoft).Unbroken(),
                Switch(changed: window.OnBlocking).Named("Block").Get(out ToggleInteractable block)).Height(96));
        window.FriendButton = friend;
        window.WhisperBtn = whisper;
        window.BlockingToggle = block;
        return line;
    }
}
