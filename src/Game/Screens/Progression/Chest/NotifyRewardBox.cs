using Brix.UI;
using Engine;

namespace Brix;

/// <summary>
/// Opens chests, one or five at a time and again and again until it is stopped, and lights the dot of a chest that can
/// rise. It lives on the side button; the popup lends it chest and cells while it is open.
/// </summary>
public sealed class NotifyRewardBox : INotify
{
    /// <summary>The numbers of the chest's clips.</summary>
    public const int OpenClip = 0, FirstClip = 1, EndClip = 2;

    public const int Many = 5;

    private static readonly Wait rewardStays = new Wait.Seconds(3);

    private Routine? showing;

    // From the beginning of a clip until its reward has gone.
    private bool isOpening;

    public required Label RewardLvText { get; init; }
    public Item? ItemData { get; set; }
    public int Level { get; private set; }

    /// <summary>Raised whenever a reward has gone from sight.</summary>
    public SceneEvent BoxOff { get; } = new();

    public PlayAnimation? PlayAni { get; set; }
    public bool IsAuto { get; private set; }

    /// <summary>Turns while the loop is on.</summary>
    public TweenRotation? AutoTR { get; set; }

    public SceneObject? OneOpenObj { get; set; }
    public SceneObject? FiveMultiplierObj { get; set; }
    public Item[] FiveItems { get; set; } = [];

    public static bool CanOpen => Chests > 0;

    private static long Chests => Player.User.Long("보물상자");

    private PathWatch Watch => field ??= new(UpdateLevel);

    /// <summary>Starts the loop, or lets it end after the chest that is being opened.</summary>
    public void OnOpen()
    {
        if (!CanOpen) return;
        IsAuto = !IsAuto;
        if (IsAuto) AutoTR?.PlayForward(0);
        else AutoTR?.Enabled = false;
        if (IsAuto && !isOpening) Open();
    }

    /// <summary>
    /// The clip has reached its moment. The setting may have changed since it began; fewer than five come one by one.
    /// </summary>
    public void OnRewardOpen()
    {
        bool five = Options.TreasureChest && Chests >= Many;
        bool opened = CanOpen
            && Press.Send("ChestBoxOpen", five, result => Show(five, result.Return as ListObject));
        if (opened) showing = Run(Stay());
        else EndLoop();
    }

    public void OnBoxOff()
    {
        OneOpenObj?.Active = false;
        FiveMultiplierObj?.Active = false;
        if (IsAuto && CanOpen) Open();
        else EndLoop();
        BoxOff.Raise();
    }

    /// <summary>The popup closes and takes back what it lent; the loop ends with that.</summary>
    public void Leave()
    {
        Stop(showing);
        IsAuto = false;
        isOpening = false;
        PlayAni = null;
        AutoTR = null;
        OneOpenObj = null;
        FiveMultiplierObj = null;
        ItemData = null;
        FiveItems = [];
    }

    protected override void OnEnabled() => Watch.AddBelow("User", "보물상자_경험치", "보물상자_LV", "보물상자_시간");

    protected override void OnDisabled() => Watch.Clear();

    protected override void OnStarted()
    {
        PlayAni?.Play(FirstClip);
        UpdateLevel(null);
    }

    private void UpdateLevel(object? update)
    {
        Level = Player.User.Int("보물상자_LV");
        RewardLvText.Text = Numbers.Level(Level + 1);
        ListReader needs = ChestInfo.Settings.List("레벨테이블");
        IsBroadcast = Level < needs.Count && Player.User.Long("보물상자_경험치") >= needs.Long(Level)
            && Player.User.Long("보물상자_시간") == 0;
    }

    private void Open()
    {
        isOpening = true;
        PlayAni?.Play(OpenClip);
    }

    private void Show(bool five, ListReader rewards)
    {
        (five ? FiveMultiplierObj : OneOpenObj)?.Active = true;
        DictionaryReader amounts = Tables.Of("ChestReward").Dictionary($"{Level}");
        for (int i = 0; i < rewards.Count; i++)
        {
            string key = rewards.String(i, "")!;
            long amount = char.IsAsciiDigit(key[0]) ? 1 : amounts.Long(key);
            (five ? FiveItems.ElementAtOrDefault(i) : ItemData)?.Initialize(key, (NumberUnit)amount);
        }
    }

    private IEnumerator<Wait?> Stay()
    {
        yield return rewardStays;
        OnBoxOff();
    }

    private void EndLoop()
    {
        IsAuto = false;
        isOpening = false;
        PlayAni?.Play(EndClip);
        AutoTR?.Enabled = false;
    }
}
