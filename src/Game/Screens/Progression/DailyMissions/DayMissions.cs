using System.Globalization;
using Brix.Core;
using Brix.Kit;
using Engine;
using static Brix.Server.BlackboardNet;
using State = Brix.DayMission.State;

namespace Brix;

/// <summary>
/// The day's missions, each paid once and once more for an advert, and the boxes that their points open in order.
/// </summary>
public sealed class DayMissions : Component
{
    /// <summary>With a mission's key after it, the global key action that leads to where it is done.</summary>
    public const string LeadAction = "일일미션/";

    private const string RewardRule = "DayMissionReward", BoxRule = "DayMissionBoxOpen";
    private const int GrandestChest = 3;
    private static readonly string[] path = ["User", "미션", "일일"];
    private static readonly Color opened = new(.5f, .5f, .5f, 1);

    private float maxPoint;

    /// <summary>The hidden blueprints of a box, which holds "Icon", "Count" and "Point", and of a row.</summary>
    public required SceneObject jewelryBox { get; init; }
    public required DayMission mission { get; init; }

    public required Label point { get; init; }
    public required Button allGet { get; init; }

    /// <summary>Raised with the points as a share of those of the last box.</summary>
    public SceneEvent<float> onUpdatedPoint { get; } = new();

    public SceneObject[] boxs { get; private set; } = [];
    public DayMission[] missions { get; private set; } = [];

    private static DictionaryReader Records => Player.User.Dictionary("미션").Dictionary("일일");

    private static bool IsBoxReady => CanOpenBox(Records, Tables.Of("MissionsPoint"));

    /// <summary>The rule opens the next box, whichever was pressed.</summary>
    public void BoxOpen()
    {
        if (Press.Send(BoxRule)) SynthesisResult.ShowAndClearAll(BoxRule);
    }

    public bool IsOpened(SceneObject box) => Array.IndexOf(boxs, box) < Records.Int("박스오픈");

    public void MissionConfirm(SceneObject row)
    {
        DayMission pressed = row.Get<DayMission>()!;
        if (pressed.state == State.Ads) pressed.Advert.Watch();
        else if (pressed.state == State.Progress) KeyAction.Do(LeadAction + row.Name);
        else
        {
            Press.Send(RewardRule, row.Name, refresh: UpdateAll);
            ShowRewards();
        }
    }

    /// <summary>Some mission pays once more, each by its own button.</summary>
    public bool HasExtras => missions.Any(row => row.state == State.Ads);

    public void MissionAdsComplete(SceneObject row)
    {
        Press.Send(RewardRule, row.Name, refresh: Sort);
        ShowRewards();
    }

    /// <summary>Also opens all boxes that the points have reached then, and tells of everything at once.</summary>
    public void MissionConfirmAll()
    {
        string[] keys = [.. Records.Keys.Where(key => NeedsNoAdvert(Records.List(key).Long(0)))];
        foreach (string key in keys) Press.Enqueue(RewardRule, key);
        while (IsBoxReady && Press.Enqueue(BoxRule)) { }
        ApiGateway.Instance!.SendQueue();
        Sort();
        ShowRewards();

        static bool NeedsNoAdvert(long value) =>
            value == MissionState.Clear || value == MissionState.Ads && Options.광고제거;
    }

    public void ShowRewards() => SynthesisResult.ShowAndClearAll(RewardRule);

    public void UpdatedPoint(object? _)
    {
        int open = Records.Int("박스오픈");
        int points = Records.Int("포인트");
        for (int i = 0; i < boxs.Length; i++)
        {
            boxs[i].Get<Button>()!.Interactable = points >= Threshold(boxs[i]) && i >= open;
            boxs[i].Find("Icon")!.Get<Image>()!.Color = i < open ? opened : Color.White;
            boxs[i].Find("Count")!.Get<TextSerialize>()!.ToggleColor01 = i >= open;
        }
        point.Text = $"{points}P";
        onUpdatedPoint.Raise(points / maxPoint);
        UpdateAll();
    }

    /// <summary>What can be claimed comes first, what is done last.</summary>
    public void Sort()
    {
        int place = 0;
        foreach (DayMission row in missions.Where(row => row.state != State.None).OrderBy(Rank))
            row.Object.SiblingIndex = place++;
        UpdateAll();

        static int Rank(DayMission row) => row.state switch { State.Progress => 1, State.Confirm => 2, _ => 0 };
    }

    public void UpdateAll() => allGet.Interactable = IsBoxReady
        || missions.Any(row => row.state == State.Clear || row.state == State.Ads && Options.광고제거);

    /// <summary>Reads all records again, as a new day needs it.</summary>
    public void Refresh()
    {
        UpdatedPoint(null);
        foreach (DayMission row in missions) row.Refresh();
        Sort();
    }

    /// <summary>Fills a box that is named by its points, and puts it where the bar reaches them.</summary>
    public void SetJewelryBox(SceneObject box, long count, int index)
    {
        box.Find("Icon")!.Get<Image>()!.Sprite =
            SpriteAtlasLoader.GetSprite($"Icon/chest{Math.Min(GrandestChest, index):D2}");
        box.Find("Count")!.Get<Label>()!.Text = $"x{count}";
        box.Find("Point")!.Get<Label>()!.Text = box.Name + "P";
        box.Pin(Threshold(box) / maxPoint, 0).Active = true;
    }

    protected override void OnCreated()
    {
        DictionaryReader prizes = Tables.Of("MissionsPoint"), rows = Tables.Of("MissionsDay");
        boxs = jewelryBox.InstantiateSceneObjects(prizes.Count, [.. prizes.Keys]);
        maxPoint = Threshold(boxs[^1]);
        for (int i = 0; i < boxs.Length; i++)
        {
            ListReader prize = prizes.List(boxs[i].Name);
            SetJewelryBox(boxs[i], prize.Long(1), i);
            boxs[i].Find("Goods")!.Get<Image>()!.Sprite = SpriteAtlasLoader.GetSprite(prize.String(0, "")!);
            if (prize.Count <= 2) continue;
            SceneObject extra = boxs[i].Find("Extra")!;
            extra.Get<Image>()!.Sprite = SpriteAtlasLoader.GetSprite(prize.String(2, "")!.Split('/')[^1]);
            extra.Active = true;
        }

        missions = mission.InstantiateSceneObjects(rows.Count, [.. rows.Keys]);
        foreach (DayMission row in missions) row.Object.Active = true;
    }

    protected override void OnEnabled()
    {
        Refresh();
        DataUpdateEvent.Add(UpdatedPoint, path);
    }

    protected override void OnDisabled() => DataUpdateEvent.Remove(UpdatedPoint, path);

    private static int Threshold(SceneObject box) => int.Parse(box.Name, CultureInfo.InvariantCulture);
}
