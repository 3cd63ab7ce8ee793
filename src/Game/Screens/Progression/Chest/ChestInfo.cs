using Brix.Q5;
using Engine;

namespace Brix.UI;

/// <summary>
/// The chest's level and what a chest may hold.
/// A level is begun with experience, takes its time, and is then confirmed.
/// </summary>
public sealed class ChestInfo : Component
{
    /// <summary>The outcome that is an item, whose odds go by grade.</summary>
    public const string ItemOutcome = "아이템_소환";

    private const string End = "보물상자_시간";

    private readonly List<(string Key, Label Amount)> amounts = [];

    private SceneObjectPool? ItemPool;
    private Routine? countdown;

    public required SummonRole Summonrole { get; init; }
    public required Label chestLevelText { get; init; }
    public required Label chestExpText { get; init; }

    /// <summary>Says what is counted, up to the last level.</summary>
    public required SceneObject ExpName { get; init; }
    public required Label InfoLevelText { get; init; }
    public required Button PrevBtn { get; init; }
    public required Button NextBtn { get; init; }
    public required Progress expProgress { get; init; }

    /// <summary>The level whose odds and amounts are shown.</summary>
    public int InfoLevel { get; private set; }

    /// <summary>Its grandchild "Good/Amount" tells how much there would be.</summary>
    public required Item ItemTemplate { get; init; }
    public required Button btnLV { get; init; }

    /// <summary>How long the next level will take.</summary>
    public required Label DurationText { get; init; }

    /// <summary>Its child "Text" counts down.</summary>
    public required Button btnTime { get; init; }

    public required Button btnConfirm { get; init; }
    public required Toggle Multiptoggle { get; init; }

    internal static DictionaryReader Settings => Tables.Of("SideGames").Dictionary("보물상자");

    /// <summary>Each outcome with its own chance; the table has them summed up.</summary>
    public static IEnumerable<(string Key, double Chance)> Outcomes()
    {
        double before = 0;
        foreach ((string key, object? value) in Settings.Dictionary("확률"))
        {
            double sum = INumerics.ToDouble(value, 0);
            yield return (key, sum - before);
            before = sum;
        }
    }

    public static void LevelUp(int count) => Press.Send("ChestLevelUp", count);

    /// <summary>Seconds until the next level, if it has begun.</summary>
    private static long Left => Player.User.Long(End) - Web.Timer.Epoch;

    public static void LevelTimeWindow() => FastForward.ShowFastForward("User/" + End);

    public void LevelUpConfirm() => Press.Send("ChestLevelConfirm", refresh: () =>
    {
        UpdateExp();
        ShowReachedLevel();
    });

    public static void OnToggle(bool isOn) => Options.TreasureChest = isOn;

    public void OnPrevBtn() => SetData(--InfoLevel);

    public void OnNextBtn() => SetData(++InfoLevel);

    public void SetData(int level)
    {
        DictionaryReader levels = Tables.Of("ChestReward"), shown = levels.Dictionary($"{level}");
        PrevBtn.Interactable = level > 0;
        NextBtn.Interactable = level < levels.Count - 1;
        InfoLevelText.Text = Numbers.Level(level + 1);
        foreach ((string key, Label amount) in amounts) amount.Number((NumberUnit)shown.Long(key));
        Summonrole.SetFloatLevel(shown.Float(ItemOutcome, 0));
        Summonrole.UpdateRoleTexts();
    }

    protected override void OnStarted()
    {
        Multiptoggle.SetQuietly(Options.TreasureChest);
        ItemPool = new(ItemTemplate, Settings.Dictionary("확률").Count - 1);
        foreach ((string key, double chance) in Outcomes())
        {
            if (key == ItemOutcome) continue;
            var row = (Item)ItemPool.New();
            row.Initialize(key, default);
            row.SetText(Words.Of("아이템이름/" + key));
            row.SetGrade(SummonRole.Percent(chance));
            amounts.Add((key, row.Object.Find("Good/Amount")!.Get<Label>()!));
        }

        ShowReachedLevel();
        UpdateExp();
        DataUpdateEvent.Add(UpdateExp, "User", "보물상자_경험치");
    }

    protected override void OnDisabled()
    {
        DataUpdateEvent.Remove(UpdateExp, "User", "보물상자_경험치");
        ItemPool?.ReleaseAll();
    }

    private void ShowReachedLevel() => SetData(InfoLevel = Player.User.Int("보물상자_LV"));

    private void UpdateExp(object? update = null)
    {
        int level = Player.User.Int("보물상자_LV");
        ListReader needs = Settings.List("레벨테이블");
        if (level >= needs.Count)
        {
            chestLevelText.Text = "Lv.MAX";
            chestExpText.Text = "";
            ExpName.Active = false;
            expProgress.Value = 1;
            ShowOnly(null);
            return;
        }

        long exp = Player.User.Long("보물상자_경험치");
        long need = needs.Long(level);
        chestLevelText.Text = Numbers.Level(level + 1);
        chestExpText.Text = $"{exp}/{need}";
        btnLV.Interactable = exp >= need;
        DurationText.Text = RemainText.Countdown(Settings.List("레벨시간").Long(level));
        expProgress.Value = (float)exp / need;
        UpdateButton();
    }

    private void UpdateButton()
    {
        Stop(countdown);
        if (Player.User.Long(End) == 0) ShowOnly(btnLV);
        else countdown = Run(CountDown());
    }

    /// <summary>The end is read at every frame, for a time skip moves it.</summary>
    private IEnumerator<Wait?> CountDown()
    {
        Label label = btnTime.Object.Find("Text")!.Get<Label>()!;
        for (long left = Left; left > 0; left = Left)
        {
            ShowOnly(btnTime);
            label.Text = RemainText.Countdown(left);
            while (Left == left) yield return null;
        }

        ShowOnly(btnConfirm);
    }

    private void ShowOnly(Button? shown)
    {
        btnLV.Object.Active = shown == btnLV;
        btnTime.Object.Active = shown == btnTime;
        btnConfirm.Object.Active = shown == btnConfirm;
    }
}
