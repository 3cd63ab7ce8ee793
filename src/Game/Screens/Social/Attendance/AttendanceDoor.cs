using Brix.Kit;
using Brix.UI;
using Engine;
using static Brix.Kit.Parts;
using static Brix.Widgets;

namespace Brix.Q5;

/// <summary>The attendance as it looks: a card for each day, a rim around today's, and a button. Both claim.</summary>
internal sealed class AttendanceDoor() : Door("Attendance", DoorKind.Popup)
{
    /// <summary>The dot of the guide's mission to claim a day.</summary>
    public const string GuideDot = "Guide/User/출석/완료";

    private const float CardSize = 208;
    private const int CardFrame = 3;
    private static readonly string[] captions = ["화면/버튼/받기", "출석/한번더", "출석/내일"];

    public override bool Kept => false;

    public override string[] Dots => ["Menu/Attendance"];

    public override SceneObject Build()
    {
        AttendanceReward screen = null!;
        SceneObject popup = Popup(Words.Of("화면/메뉴/출석"),
            Scenery("autumn", ("hero_sleepy", "healer"), 280, Title(Words.Of("보상창/Attendance")), Words.Of("출석/설명")),
            Flow(CardSize, SceneObject.Template(Day).Get(out SceneObject day)).Padded(new(0, Look.Space.Tight)),
            Rim(
                Icon("check", 72, Look.Color.Good).Pin(0, 1, 14, -14).Named("Taken").Hidden()
                    .Get(out SceneObject taken))
                .Named("Today").Clickable(() => screen.Today.OnClick()).Hidden().Get(out SceneObject focus),
            Primary("").Named("Collect").Height(112).Get(out Button collect).Get(out Label caption)
                .Advertised(AttendanceItem.AdvertID, () => screen.OnRewardItem(), pressed: false)
                .Get(out WatchAds advert)
                .Dotted("Menu/Attendance", GuideDot).TakenByEnter());

        screen = popup.Add(new AttendanceReward { Itemobj = day, Focusobj = focus, Btn = collect, Watch = advert });
        collect.Clicked.Bind(screen.OnClick);
        screen.onClaim.Bind(claim =>
        {
            caption.Text = Words.Of(captions[(int)claim]);
            taken.Active = claim == AttendanceReward.Claim.Advert;
        });
        popup.Add<DayChange>().onNewDay.Bind(screen.Refresh);
        return popup;
    }

    private static SceneObject Day()
    {
        SceneObject card = Layers(
            Cell(CardFrame, size: CardSize).Get(out ItemCell cell),
            Body("").Heavy().Halo().Unbroken().Pin(1, 0, -18, 10).Fitted().Get(out Label name),
            Darkened(Icon("check", 104, Look.Color.Good).Pin(.5f, .5f).Get(out SceneObject check))
                .Hidden().Get(out SceneObject cleared)).Size(CardSize).Hidden();

        cell.CountText.Style = cell.CountText.Style with { Size = Look.Size.Number };
        ItemFixed reward = cell.Object.Add(new ItemFixed { icon = cell.Picture, text = cell.CountText, grade = name });
        TweenScale stamp = check.Add<TweenScale>(t =>
        {
            t.Enabled = false;
            t.update = BehaviourManager.Mode.UnscaledTime;
            t.duration = .25f;
            t.From = new(2.2f);
            t.To = new(1);
        });
        card.Add(new AttendanceItem { Item = reward, Clearobj = cleared, ClearTween = stamp });
        return card;
    }
}
