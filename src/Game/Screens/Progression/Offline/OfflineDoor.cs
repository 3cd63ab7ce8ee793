using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;
using static Brix.Widgets;

namespace Brix.UI;

/// <summary>
/// The reward for time away as it looks: the sleeping village, how long it slept, and what was gathered.
/// </summary>
internal sealed class OfflineDoor() : Door(DoorName, DoorKind.Popup)
{
    public const string DoorName = "Offline";

    private const float PictureHeight = 320, BarWidth = 640;

    /// <summary>As many as leave the buttons their place. The next shows its edge.</summary>
    private const float MostRows = 4.2f, MostRowsWhenWide = 3.3f;

    /// <summary>It claims when it starts.</summary>
    public override bool Kept => false;

    // Made anew, it would claim again, and list nothing.
    public override bool FollowsLanguage => true;

    public override SceneObject Build()
    {
        long bonusMinutes = OfflineReward.Limits.Long("광고인터벌") / 60;
        long mostHours = OfflineReward.Limits.Long("최대보상시간") / 3600;
        SceneObject popup = Popup(Words.Of("오프라인보상창/OfflineRewards"),
            Strip(null, PictureHeight, FieldView(TitlePicture.Field, .64f, new(.5f, .42f))),
            Column(Look.Space.Tight,
                Number("").Center().Get(out Label time),
                Line(0, Bar(BarColor.Gold, 0).Width(BarWidth).Get(out BarFill share)).Aligned(.5f, .5f),
                Small(Words.Of("모험/쉼한도", mostHours)).Center().Get(out Label limit)),
            Scroll(0,
                RewardCells(out Item item, CellSize).Padded(new(0, Look.Space.Tight)).With<Unveiling>(_ => { }))
                .Get(out SceneObject gains),
            Line(Look.Space.Gap,
                Secondary(null,
                    Heading(Words.Of("모험/더받기", bonusMinutes)).Unbroken().Get(out SceneObject more),
                    Heading("").Unbroken().Hidden().Get(out Label wait))
                    .Named("Watch").Height(104).GrowX().Get(out ButtonInteractable watch),
                Primary(Words.Of("화면/버튼/받기"), () => Doors.Close(Name)).Named("Collect").Height(104).GrowX())
                .Evenly());

        popup.Add<CountsLater>();
        Reward reward = popup.Add(new Reward { methodDictionary = DataReference.Parse("String/오프라인보상창"), item = item });
        OfflineReward offline = popup.Add(new OfflineReward
        {
            OfflineTime = time,
            Share = share,
            Limit = limit,
            OfflineData = DataReference.Parse("String/시간/자리비움"),
            AdsBtn = watch,
            AdsRemainTimetext = wait,
            Foot = popup.Add<SteadyFoot>(),
        });
        reward.onTitle.Bind(_ => Audio.Play("reward"));
        gains.Shaped(wide =>
            gains.AsHighAsContent(most: (wide ? MostRowsWhenWide : MostRows) * (CellSize + Look.Space.Gap)));
        watch.Object.Advertised("오프라인", offline.OnAdsReward)
            .Excusing(() => OfflineReward.Away.Long("광고보기") > 0 ? "모험/더받기쉼" : "소환/광고끝");
        watch.onInteractable.Bind(ready =>
        {
            more.Active = ready;
            wait.Object.Active = !ready;
        });
        popup.Add<DayChange>().onNewDay.Bind(offline.OfferAdvert);
        return popup;
    }

    public override void OpenSample()
    {
        Doors.Open(Name);
        DictionaryObject gained = new() { ["골드"] = 84200L, ["경험치"] = 36900L, ["보물상자"] = 6L, ["보물상자_경험치"] = 40L };
        Doors.Get<Reward>(Name).Show(new Reward.Result("", "", [], gained));
    }
}
