using Brix;
using Brix.Q5;

namespace Game.Tests.Screens.Progression.Missions;

public sealed class EightDaysTests() : EightDays(inKorea: false);

public sealed class EightDaysInKoreaTests() : EightDays(inKorea: true);

public abstract partial class EightDays(bool inKorea) : ClaimTest(inKorea)
{
    [Fact]
    public void Each_day_brings_its_gifts_and_whatever_is_done_on_it_stays_done()
    {
        SpeedUpAndStrengthen();
        RemoveAdverts();
        foreach (string count in (string[])["LV", "소환경험치/무기", "영지/왕궁/LV", "강화레벨/공격력"])
            Play.Set(count, count == "영지/왕궁/LV" ? 5L : 150L);
        Play.Set("미션/일일/장비_소환", new ListObject { -3L, Web.Timer.Epoch });
        Play.Set("스테이지/오픈", "00000300");
        foreach (string goods in (string[])["골드", "보석", "재료"]) Play.Set(goods, 100_000L);
        Play.Open("Attendance");

        Action[] errands = [Monday, Tuesday, Wednesday, Thursday, Friday, Saturday, Sunday, MondayAgain];
        for (int day = 0; day < errands.Length; day++)
        {
            Attend(day % 7);
            Doors.ClosePopups();

            Play.Open("SevenDays");
            if (day < SevenDays.Days) ClaimFirstMission(day);
            Play.Open("DailyMissions");
            Assert.Equal(day > 0, IsLive("장비_소환/Go"));
            Doors.ClosePopups();

            Play.Open("Pass");
            Play.Tap("Calendar");
            ListReader step = DayPass.Entry(0).List("보상").List(day).List(0);
            Assert.Equal((step.Long(1), false), (Claim($"{day}/일반Item", step.String(0, "")!), IsLive("All")));
            Doors.ClosePopups();

            errands[day]();
            FindAllDoneAfterRestart();
            Play.Open("Attendance");
            Assert.False(IsLive("Attendance/Collect"));
            Play.Skip(Day);
        }
        Doors.ClosePopups();
        ComeBackAfterANight();
        BuyAnOffer();
    }

    [Fact]
    public void The_second_gift_of_a_day_costs_an_advert_also_when_the_day_itself_is_pressed()
    {
        Play.Tap("Attendance");
        Assert.Equal((100, 100), (Claim("Collect"), Claim("Collect")));

        Play.Skip(Day);
        Assert.Equal((10, 10), (Claim("1/Today", "소환석"), Claim("1/Today", "소환석")));
        Assert.Equal((false, false), (IsLive("Today"), IsLive("Attendance/Collect")));
        Assert.True(RowOf<AttendanceItem>("Attendance", "1").Clearobj.Active);
    }

    [Fact]
    public void At_midnight_the_open_page_of_the_seven_days_opens_the_next_and_stays_at_its_day()
    {
        Play.Open("SevenDays");
        SevenDays page = Doors.Get<SevenDays>("SevenDays");
        Assert.Equal(1, page.DayToggles.Count(tab => tab.Interactable));
        Play.Skip(Day);
        SteppedGame.Pass(30);
        Assert.Equal(2, page.DayToggles.Count(tab => tab.Interactable));

        Assert.Equal(0, page.ToggleSelect);
    }

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(2, 0, 2)]
    [InlineData(9, 0, 6)]
    [InlineData(4, 30, 2)]
    public void The_seven_days_open_at_the_first_with_a_reward_or_at_today(int passed, long summons, int expected)
    {
        Play.Skip(passed * Day);
        Play.Set("미션/7일성장", new ListObject { 7u });
        Play.Set("소환경험치/무기", summons);
        Play.Open("SevenDays");
        SevenDays page = Doors.Get<SevenDays>("SevenDays");
        Assert.Equal((expected, true), (page.ToggleSelect, page.DayToggles[expected].IsOn));
        Assert.Equal($"{3 * expected}", page.Items[0].Object.Name);

        // What he has chosen stays until he leaves the page.
        Play.Tap("Day0");
        Play.Set("소환경험치/무기", summons + 1);
        Assert.Equal(0, page.ToggleSelect);
        Play.Open("DailyMissions");
        Play.Open("SevenDays");
        Assert.Equal(expected, page.ToggleSelect);
    }

    private void Attend(int today)
    {
        AttendanceReward screen = Doors.Get<AttendanceReward>("Attendance");
        ItemFixed shown = screen._Items[today].Item;
        for (int claim = 0; claim < 2; claim++)
        {
            Assert.Equal(($"{today}", today),
                (screen.Focusobj.Parent!.Name, screen._Items.Count(day => day.Clearobj.Active)));
            Assert.Equal(claim == 1, screen.Focusobj.Find("Taken")!.Active);
            Assert.Equal(shown.text!.Text, $"{Claim("Attendance/Collect", shown.Object.Name)}");
        }
        Assert.Equal((false, true), (screen.Focusobj.Active, screen._Items[today].Clearobj.Active));
    }

    private void ClaimFirstMission(int day)
    {
        SevenDays screen = Doors.Get<SevenDays>("SevenDays");
        Assert.Equal(day + 1, screen.DayToggles.Count(tab => tab.Interactable));
        Assert.DoesNotContain(screen.RedDots.Skip(day + 1), dot => dot.Active);
        Play.Tap($"Day{day}");
        SevenDaysItems row = screen.Items[0];
        Assert.Equal((true, day == 0), (screen.RedDots[day].Active, screen.Items[2].AcceptBtn.Interactable));
        Assert.Equal(row.Item.text!.Text, $"{Claim($"{3 * day}/Collect", row.Item.Object.Name)}");
        Assert.Equal((true, false), (row.FinishObj.Active, row.AcceptBtn.Object.Active));
    }
}
