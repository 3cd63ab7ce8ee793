/*
 * Writes the shown player's document into the profile's controls. OnLoadPlayer does the full fill,
 * section by section, then sets the social controls and finally Show; Gains repeats just the
 * level, stage and amounts. Values are read with fallbacks, so gaps in a document lead to hidden
 * icons, empty texts or dashes. Currencies and stats share PItems and are told apart by position
 * alone.
 */
using Brix.Kit;
using Brix.Server;
using Brix.UI;
using Engine;

namespace Brix.Q5;

// What the window tells of its player. Another's document may hold anything.
public sealed partial class UserWindow
{
    /// <summary>From here on a stat's digits have no room in its row.</summary>
    private const double LongestStat = 1e12;

    public required Ranker Ranker { get; init; }
    public required UserIcon Rank { get; init; }
    public required Label LevelText { get; init; }
    public required Label StageText { get; init; }
    public DataReference StageFormat { get; set; }
    public DataReference UnrankedFormat { get; set; }

    public required InventoryItem WeaponItem { get; init; }
    public required InventoryItem ShiledItem { get; init; }
    public required InventoryItem CloakItem { get; init; }
    public Image[] SkillsIcon { get; set; } = [];
    public Label[] SkillsLevelText { get; set; } = [];
    public Image[] PartnersIcon { get; set; } = [];
    public Label[] PartnersLevelText { get; set; } = [];

    public string[] currencies { get; set; } = [];
    public string[] properties { get; set; } = [];

    /// <summary>A row for each of the currencies, then one for each of the stats.</summary>
    public ItemFixed[] PItems { get; set; } = [];

    /// <summary>The player's own party goes on fighting while he reads.</summary>
    private PathWatch Gains => field ??= new(() =>
    {
        ShowProgress();
        ShowAmounts();
    });

    /// <summary>Counted from 0; −1 is none.</summary>
    private int Position => Math.Max(-1, User.Int("랭킹", -1));

    /// <summary>
    /// A double above zero is a share: 0.125 becomes +12.50%. Other values are amounts, written
    /// whole below LongestStat and shortened from there on, whichever their sign. One that comes to
    /// 0 as a whole number, as a missing value does through its fallback, gives "-".
    /// </summary>
    internal static string StatText(IComparable? value) => value is double share and > 0
        ? Words.Fill("+{0:N2}%", share * 100)
        : Math.Abs(INumerics.ToDouble(value, 0)) >= LongestStat ? Numbers.Short(value)
        : INumerics.ToLong(value, 0) is not 0 and var whole ? Words.Fill("{0:N0}", whole) : "-";

    private void OnLoadPlayer()
    {
        if (user is null) return;
        ShowRanking();
        ShowProgress();
        ShowItem(WeaponItem, EquipIndex.무기, 0);
        ShowItem(ShiledItem, EquipIndex.방패, 0);
        ShowItem(CloakItem, EquipIndex.망토, -1);
        ShowSkills();
        ShowPartners();
        ShowCurrencies();
        ShowStats();
        SetChattings();
        // Comes last, so that whatever reacts to it finds the controls filled.
        Show = true;
    }

    private void ShowProgress()
    {
        LevelText.Text = Numbers.Level(User.Long("LV"));
        // Both indices count from 0 and are shown from 1: chapter index 0 with field index 4 reads
        // as 1 and 5.
        int open = Stages.FurthestOf(User.Dictionary("스테이지").String("오픈", ""));
        StageText.Text = Words.Fill(
            StageFormat.Get(""), BlackboardNet.ChapterIndex(open) + 1, BlackboardNet.FieldIndex(open) + 1);
    }

    private void ShowRanking()
    {
        Ranker.Object.Active = true;
        // Position 0 is shown as 1. The 1L makes the sum a long, as int.MaxValue from another's
        // document would wrap to a negative place in int.
        Ranker.SetRangking(userID, Position, 0, Position == -1 ? UnrankedFormat.Get("") : $"{Position + 1L}",
            Ranker.InfoOf(User));
        Rank.SetIcon(UserIcon.IconName(User));
        // The row's badge follows the ranking that was last looked at, which may be the arena's.
        Rank.SetGradeIcon(Position);
        SetNickName();
    }

    /// <summary>
    /// An id that the inventory's table lacks hides the item and leaves the empty cell beneath it
    /// in view. The fallback id is 0 for weapon and shield but -1 for the cloak.
    /// </summary>
    private void ShowItem(InventoryItem cell, EquipIndex place, int otherwise)
    {
        int id = BlackboardNet.HexToID(User.List("장착").String((int)place, ""), otherwise);
        cell.Object.Active = Inventory.Instance.Table.ContainsKey(id);
        if (cell.Object.Active) cell.InitializeManual(user!, id);
    }

    private void ShowSkills()
    {
        // The document holds several presets, each a list of skill keys by slot; this takes the
        // one chosen for stages.
        ListReader preset = User.List("스킬슬롯").List(User.Int("스테이지_스킬프리셋"));
        for (int slot = 0; slot < SkillsIcon.Length; slot++)
        {
            string key = preset.String(slot, "");
            Image icon = SkillsIcon[slot];
            icon.Sprite = key.Length > 0 ? SpriteAtlasLoader.GetSprite(key) : null;
            // A key without a sprite counts as an empty slot, just as an empty key does.
            icon.Object.Active = icon.Sprite is not null;
            long level = User.Dictionary("스킬").Dictionary(key).Long("LV");
            SkillsLevelText[slot].Text = level != 0 ? Numbers.Level(level) : "";
        }
    }

    private void ShowPartners()
    {
        for (int slot = 0; slot < PartnersIcon.Length; slot++)
        {
            string key = User.List("동료선택").String(slot, "");
            int level = PartnerLevel(key);
            Image icon = PartnersIcon[slot];
            icon.Sprite = SpriteAtlasLoader.GetSprite("Icon", "Character" + key);
            icon.Enabled = icon.Sprite is not null;
            PartnersLevelText[slot].Text = icon.Enabled && level != 0
                ? Partner.TotalLv2GradeString(level, "\n", false)
                : "";
            // A cell's grade 0 means empty, so partner grades, counted from 0, move up by one: 2
            // becomes 3. Math.Min keeps a very high level within Look.Grades.
            icon.Object.GetUp<ItemCell>(inactive: true)?.Grade =
                icon.Enabled ? Math.Min(Partner.TotalLv2GradeLv(level).Grade + 1, Look.Grades.Count) : 0;
        }
    }

    private void ShowCurrencies()
    {
        // Zip ends with the shorter side, so the stats' rows behind the currencies are left alone.
        foreach ((string key, ItemFixed row) in currencies.Zip(PItems))
        {
            row.Object.Active = !IsAnother;
            row.Icon = SpriteAtlasLoader.GetSprite(key);
            row.SetText(Words.Of("아이템이름/" + key));
        }
        ShowAmounts();
    }

    private void ShowAmounts()
    {
        foreach ((string key, ItemFixed row) in currencies.Zip(PItems)) row.SetGrade(Numbers.Short(User.Long(key)));
    }

    private void ShowStats()
    {
        DictionaryReader userProperties = MakeProperties();
        // PItems must have at least currencies.Length rows, or taking this range throws.
        foreach ((string key, ItemFixed row) in properties.Zip(PItems[currencies.Length..]))
        {
            row.SetText(Words.Of("능력치표시/" + (key == "생명력_최대" ? "생명력" : key)));
            row.icon?.Object.Active = false;
            row.SetGrade(StatText(userProperties.Numeric(key, null)));
        }
    }

    /// <summary>
    /// For another player a failed calculation is logged and gives null, so his stats show as "-"
    /// and the rest of the profile still loads. A fault in the player's own data isn't caught here
    /// and reaches the caller.
    /// </summary>
    private DictionaryObject? MakeProperties()
    {
        try
        {
            return Player.MakePropertiesAndEquipments(user!, IsAnother ? null : Player.Creature.OrNull()?.Properties);
        }
        catch (Exception fault) when (IsAnother)
        {
            Log.Info($"The stats of {userID} can't be worked out from his document: {fault.Message}");
            return null;
        }
    }
}
