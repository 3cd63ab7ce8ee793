using Brix.Core;
using Engine;

namespace Brix;

/// <summary>
/// The missions of a player's first seven days: a tab for each day that has come, and the rows of one.
/// </summary>
public sealed class SevenDays : Component
{
    public const int Days = 7;

    private const float DayShare = .1428f;
    private static readonly string[] claims = ["User", "미션", "7일성장"];

    private Conditions goals = new(null);

    public required Progress DaySlider { get; init; }
    public required ToggleInteractable[] DayToggles { get; init; }
    public required Label[] DyaTexts { get; init; }
    public required SceneObject ItemTemplate { get; init; }
    public required Label SelectDayText { get; init; }
    public required SceneObject[] RedDots { get; init; }
    public SevenDaysItems[] Items { get; private set; } = [];
    public int ToggleSelect { get; private set; }

    private static DictionaryReader Missions => Tables.Of("MissionsSevenDay");
    private static int PerDay => Missions.Count / Days;

    public void OnDaySelect(int index)
    {
        if (!DayToggles[index].IsOn) return;
        ToggleSelect = index;
        SelectDayText.Text = Words.Day(index);
        for (int place = 0; place < PerDay; place++)
            Items[place].SetData(index, index * PerDay + place, place, Mission(index, place));
    }

    public void UpdateSevenDays(object? _)
    {
        long passed = ApiGateway.TotalLocalDays;
        DaySlider.Value = passed * DayShare;
        for (int day = 0; day < Days; day++)
        {
            DayToggles[day].Interactable = day <= passed;
            RedDots[day].Active = day <= passed && HasReward(day);
        }
        OnDaySelect(ToggleSelect);
    }

    internal static bool IsClaimed(int day, int place) =>
        RewardMask.Has(Player.User.Dictionary("미션").List("7일성장").UInt(day), place);

    protected override void OnCreated()
    {
        for (int day = 0; day < Days; day++) DyaTexts[day].Text = Words.Day(day);
        Items = ItemTemplate.Get<SevenDaysItems>()!.InstantiateSceneObjects(PerDay);
        goals = new([.. Missions.Keys.Select(key => Goal(Missions.Dictionary(key)))
            .DistinctBy(goal => goal.DesData.FullPath)]);
    }

    protected override void OnEnabled()
    {
        ToggleSelect = FirstToCollect();
        DayToggles[ToggleSelect].SetQuietly(true);
        UpdateSevenDays(null);
        DataUpdateEvent.Add(UpdateSevenDays, claims);
        goals.Listen(UpdateSevenDays);
    }

    protected override void OnDisabled()
    {
        DataUpdateEvent.Remove(UpdateSevenDays, claims);
        goals.StopListening(UpdateSevenDays);
    }

    /// <summary>The first day that owes a reward; today when none does.</summary>
    private static int FirstToCollect()
    {
        int today = (int)Math.Min(ApiGateway.TotalLocalDays, Days - 1);
        return Enumerable.Range(0, today).FirstOrDefault(HasReward, today);
    }

    private static DictionaryReader Mission(int day, int place) => Missions.Dictionary($"{day * PerDay + place}");

    private static DataCondition Goal(DictionaryReader mission) => (DataCondition)mission["조건"]!;

    private static bool HasReward(int day) =>
        Enumerable.Range(0, PerDay).Any(place => !IsClaimed(day, place) && Goal(Mission(day, place)).Progress() >= 1);
}
