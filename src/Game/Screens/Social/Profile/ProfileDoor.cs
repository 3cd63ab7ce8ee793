/*
 * Builds the profile popup and hands its controls to a UserWindow, which fills them with a
 * player's data. Each section has its own builder method, which returns the section and gives out,
 * through out parameters, the controls that need data; Build gathers those in the window's
 * properties. Afterwards the window's events steer the view: onShow reveals or hides the body,
 * while onSelf and onAnother swap the shelf buttons and currencies for the friend, whisper and
 * block controls. The sections must exist before the window, and the window before ShelfButtons,
 * which binds to its events at once.
 */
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

    /// <summary>
    /// These are keys of the player's document as well as row names. UserWindow reads the amounts
    /// under them and uses them to look up the sprites and item names.
    /// </summary>
    private static readonly string[] currencies = ["골드", "보석", "마일리지"];

    /// <summary>
    /// Key is the name under which UserWindow finds the stat among the calculated properties. The
    /// order here is the order of the rows, two to a line.
    /// </summary>
    private static readonly (string Key, string Icon)[] stats =
    [
        ("공격력", "stat_attack"), ("생명력_최대", "stat_health"), ("방어력", "stat_defense"),
        ("회복력", "stat_regen"), ("치명타피해", "stat_crit_damage"), ("이동속도", "stat_speed"),
    ];

    public static UserWindow Window => Doors.Get<UserWindow>(Key);

    public override SceneObject Build()
    {
        // Stays null until the sections are made, since its initializer needs their controls.
        // Offers therefore takes it as () => window, and PickFace reads the captured variable;
        // both find the finished window when they run. Handing Offers the bare variable would give
        // it null.
        UserWindow window = null!;
        SceneObject body = Column(Look.Space.Gap);
        // The popup is made around a body that is still empty, because Wardrobe adds a component
        // to the popup. The body gets its sections further down.
        SceneObject popup = Popup(Words.Of("프로필/제목"), body).Popping();
        SceneObject party = Party(
                out ModelBehaviour hero, out ModelBehaviour[] beside, out Label server, out Label stage),
            naming = Naming(out Ranker ranker, out UserIcon face, out Label name, out Label level),
            gear = Gear(
                out InventoryItem weapon, out InventoryItem shield, out InventoryItem cloak, out ItemCell[] partners),
            skills = Skills(out SceneObject[] learnt),
            facts = Facts(out SceneObject able, out SceneObject owned),
            wardrobe = Wardrobe(popup, PickFace, out SceneObject[] shelves, out SceneObject[] choices),
            another = Offers(
                () => window, out Button friend, out Button whisper, out ToggleInteractable block).Hidden();
        // PItems has to list owned before able: UserWindow pairs rows 0 to 2 with the three
        // currencies and rows 3 to 8 with the six stats. Likewise choices comes in Wardrobe's
        // order of face, hat and costume.
        window = popup.Add(new UserWindow
        {
            player = hero,
            partners = beside,
            ServerText = server,
            StageText = stage,
            StageFormat = DataReference.Parse("String/필드표시/짧게"),
            Ranker = ranker,
            Rank = face,
            NickNameText = name,
            LevelText = level,
            UnrankedFormat = DataReference.Parse("String/키워드/순위밖"),
            WeaponItem = weapon,
            ShiledItem = shield,
            CloakItem = cloak,
            PartnersIcon = [.. partners.Select(cell => cell.Picture)],
            PartnersLevelText = [.. partners.Select(cell => cell.LevelText)],
            SkillsIcon = [.. learnt.Select(skill => skill.Get<Image>()!)],
            SkillsLevelText = [.. learnt.Select(skill => skill.GetBelow<Label>(inactive: true)!)],
            currencies = currencies,
            properties = [.. stats.Select(stat => stat.Key)],
            PItems =
            [
                .. owned.GetAllBelow<ItemFixed>(inactive: true), .. able.GetAllBelow<ItemFixed>(inactive: true),
            ],
            iconItem = choices[0],
            HelmetObj = choices[1],
            CostumesObj = choices[2],
            FriendButton = friend,
            WhisperBtn = whisper,
            BlockingToggle = block,
        });
        SceneObject own = ShelfButtons(window, facts, shelves);
        // Each Layers holds parts that take turns in one place: the facts and the open shelf, then
        // the player's own buttons and the offers about another.
        body.Holding(party, naming, gear, skills, Layers(facts, wardrobe), Layers(own, another));

        CanvasGroup seen = body.Add<CanvasGroup>();
        window.onShow.Bind(filled =>
        {
            // Without a valid player the body turns transparent and takes no touches. It isn't
            // made inactive, so its objects remain active while the window is being filled.
            seen.Hit = filled && window.User.IsValid;
            seen.Alpha = seen.Hit ? 1 : 0;
        });
        window.onSelf.Bind(() =>
        {
            own.Active = owned.Active = true;
            another.Active = false;
        });
        // The currencies go away together with the shelf buttons. ShowCurrencies also switches
        // their rows by IsAnother, so a change to who may see the amounts has to be made in both
        // places.
        window.onAnother.Bind(() =>
        {
            own.Active = owned.Active = false;
            another.Active = true;
        });
        return popup;

        void PickFace(SceneObject choice)
        {
            window.SetHelmetToggle(true);
            // Rank is the very UserIcon that Naming made, so the picked face appears beside the
            // name at once.
            window.Rank.SetIcon(choice);
        }
    }

    private static SceneObject Party(
        out ModelBehaviour hero, out ModelBehaviour[] beside, out Label server, out Label stage)
    {
        SceneObject strip = Strip(null, StripHeight,
            FieldView("meadow", .92f, new(.5f, .2f)),
            Preview(230).Pin(.5f, 1, -215, -70).Get(out ModelBehaviour left),
            Preview(230, facesLeft: true).Pin(.5f, 1, 215, -70).Get(out ModelBehaviour right),
            Preview(290).Pin(.5f, 1, 0, -44).Get(out hero),
            Plate(Small("", Look.Color.TextMain).AsName()).Get(out server),
            Space(),
            Plate(Heading("").Unbroken()).Get(out stage)).Aligned(0, 0);
        // Left is partner 0 and right is partner 1. PartnerSlots sets only the number of cells in
        // Gear; the previews are written out here, so another count needs changes in both methods.
        beside = [left, right];
        return strip;

        static SceneObject Plate(SceneObject text) => Chip(text).Padded(new(Look.Space.Edge, 0)).Height(60);
    }

    private static SceneObject Naming(out Ranker ranker, out UserIcon face, out Label name, out Label level)
    {
        SceneObject line = Line(Look.Space.RowPad,
            Face().Get(out face),
            Column(0,
                Line(Look.Space.Gap,
                    Title("").AsName().Get(out name),
                    Title("", Look.Color.Gold).Unbroken().Get(out level)),
                Line(Look.Space.Tight,
                    Body(Words.Of("프로필/순위"), Look.Color.TextSoft).Unbroken(),
                    Body("").Heavy().Unbroken().Get(out Label place))).GrowX(),
            Icon("IconGrade00").Get(out Image badge)).Named("Player");
        ranker = line.Add(new Ranker
        {
            releaseOnDisable = false,
            icon = face.icon,
            nickname = name,
            lv = level,
            ranking = place,
            grade = badge,
        });
        // The Ranker above holds the same image as its grade, so whichever sets it last decides
        // the badge. ShowRanking relies on this when it calls SetGradeIcon after SetRangking.
        face.grade = badge;
        return line;
    }

    private static SceneObject Gear(
        out InventoryItem weapon, out InventoryItem shield, out InventoryItem cloak, out ItemCell[] partners)
    {
        partners = [.. Enumerable.Range(0, PartnerSlots).Select(_ => Cell(0).Get<ItemCell>()!)];
        foreach (ItemCell partner in partners) partner.MakeRoomForStars();
        // Three items and two partners make five cells, as many as SkillSlots, so the gear and the
        // skills below share one grid.
        return Items(SkillSlots, CellSize,
            Slot(InventoryCell().Get(out weapon)),
            Slot(InventoryCell().Get(out shield)),
            Slot(InventoryCell().Get(out cloak)))
            .Holding([.. partners.Select(cell => cell.Object)]);
    }

    private static SceneObject Skills(out SceneObject[] skills)
    {
        // The level label is a child of its icon. Build finds it there with GetBelow, and when
        // UserWindow hides the icon of an unused slot, the label vanishes with it and the empty
        // cell shows.
        skills = [.. Enumerable.Range(0, SkillSlots).Select(_ =>
            Icon("skill_empty", CellSize).Holding(
                Small("", Look.Color.TextMain).Heavy().Halo().Unbroken().Pin(0, 1, 18, -14).Fitted()))];
        return Items(SkillSlots, CellSize, [.. skills.Select(Slot)]);
    }

    /// <summary>An empty cell, which shows while what lies on it is hidden.</summary>
    private static SceneObject Slot(SceneObject content) => Cell(0).Holding(content.Pin(.5f, .5f));

    private static SceneObject Facts(out SceneObject able, out SceneObject owned) =>
        Column(Look.Space.Tight,
            Cells(2, FactHeight, Look.Space.Tight, [.. stats.Select(stat => Stat(stat.Key, stat.Icon))]).Get(out able),
            Small(Words.Of("프로필/비율")).Center(),
            Cells(currencies.Length, FactHeight, Look.Space.Tight, [.. currencies.Select(Currency)]).Get(out owned));

    private static SceneObject Stat(string key, string icon)
    {
        SceneObject row = Row(
            Icon(icon, 56),
            Small("").GrowX().Get(out Label name),
            Body("").Heavy().Right().AsName().Get(out Label value)).Named(key);
        // No icon is handed over, as the stat's picture is settled here. Currency does hand its
        // icon over, because ShowCurrencies replaces the picture with the currency's own.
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

    /// <summary>
    /// The friend button's excuse is a function, since it may be locked for several reasons:
    /// already a friend, blocked, or already asked. Whispering is locked by a block alone, so one
    /// fixed text is enough.
    /// </summary>
    private static SceneObject Offers(
        Func<UserWindow> window, out Button friend, out Button whisper, out ToggleInteractable block) =>
        Line(12,
            Secondary(Words.Of("프로필/친구요청"), () => window().OnAddFriend()).Named("AddFriend").GrowX()
                .Excusing(() => window().NoRequest).Get(out friend),
            Secondary(Words.Of("프로필/귓속말"), () => window().OnWhisper()).Named("Whisper").GrowX()
                .Excusing("프로필/차단중").Get(out whisper),
            Row(
                Body(Words.Of("프로필/차단"), Look.Color.TextSoft).Unbroken(),
                Switch(changed: on => window().OnBlocking(on)).Named("Block").Get(out block)).Height(96));
}
