using Brix;
using Brix.Q5;
using Engine;

namespace Game.Tests.Screens.Progression.Missions;

public sealed class PassTests : ClaimTest
{
    private static PassPopup Popup => Doors.Get<PassPopup>("Pass");

    [Fact]
    public void Reached_rows_are_claimed_once_and_the_golden_ones_after_buying_the_pass_that_shows()
    {
        Play.Set("LV", 15L);
        Play.Set("스테이지/오픈", "00000300");
        Play.Tap("Pass");
        Assert.Equal([true, true, false], Popup.Subpopup.Select(pass => pass.Reddot.Active));
        Assert.Equal((300, false), (Claim("All"), IsLive("All")));

        Play.Tap("Level");
        Assert.Equal(50, Claim("10/일반Item"));
        long jewels = Jewels;
        foreach (string idle in (string[])["10/일반Item", "20/일반Item", "10/골드Item"]) Play.Tap(idle);
        Assert.Equal(jewels, Jewels);

        Play.Tap("Pass/Close");
        Play.Tap("Main/Pass");
        Assert.Equal("패스 구매 ₩9,900", Read(Popup.PassPurchaseProduct));
        Buy();
        Assert.Equal([false, true, false], Popup.Subpopup.Select(pass => pass.IsBought));
        Assert.Equal((false, 220), (Popup.PurchaseBtn.Active, Claim("10/골드Item")));
        Assert.Equal((50 + 240, false), (Claim("All"), IsLive("All")));
        Play.Set("LV", 20L);
        Play.DoubleClick("All");
        Assert.Equal("소환석 +31", Read(Toast.Instance!));

        foreach (bool restarts in (bool[])[false, true])
        {
            if (restarts) Play.Restart();
            else Play.Tap("Pass/Close");
            Play.Open("Pass");
            Play.Tap("Level");
            Assert.Equal("ABCD", string.Concat(Popup.Subpopup[1].GetDataMask("골든패스", "레벨")));
            Assert.Equal((false, "25"), (IsLive("All"), Leftmost(Popup.Subpopup[1].PassData)));
        }
    }

    [Fact]
    public void Who_buys_the_calendar_pass_late_is_told_the_day_that_he_can_still_reach()
    {
        Play.Set("LV", 5L);
        Play.Open("Pass");
        Play.Tap("Calendar");
        long reach = Doors.Get<DayPass>("Pass").Reach;
        Assert.Contains($"지금 사면 {reach}일차까지 열 수 있어요", SteppedGame.Words);
        Buy();
        Play.Open("Mailbox");
        Claim("Mailbox/All");
        Doors.ClosePopups();
        // He comes in the evening: on its last day the pass may end before.
        long last = Web.Timer.TotalLocalDays(DayPass.Entry(0).List("오픈").Long(1)) - 1;
        while (Web.Timer.TotalLocalDays(Web.Timer.Epoch) < last) Play.Skip(Day);
        Assert.Equal((0, reach), (DayPass.Current, DayPass.Record.Long("진행단계") + 1));
    }

    [Fact]
    public void The_calendar_pass_opens_at_its_level_is_sold_once_and_ends_with_the_last_one()
    {
        Play.Open("Pass");
        Assert.Equal((false, false), (IsLive("Calendar"), Player.User.ContainsKey("일일패스")));
        Play.Set("LV", 5L);
        Play.Tap("Calendar");
        Buy();
        Assert.Equal((false, false), (IsLive("Buy"), Doors.Get<DayPass>("Pass").IsBought));
        Play.Open("Mailbox");
        Claim("Mailbox/All");
        Doors.Close("Mailbox");
        foreach (int day in (int[])[0, 1, 2]) Claim($"{day}/일반Item");
        Assert.Equal((15, false), (Claim("DayPass/All", "소환석"), IsLive("Buy")));

        Play.Tap("Pass/Close");
        Notifications.Instance!.Root.Clear();
        Notifications.Instance.AddNotification("Pass", "Day");
        Play.Open("Pass");
        Assert.NotNull(Doors.Get<DayPass>("Pass"));

        Play.Skip(DayPass.Entry(0).List("오픈").Long(1) - Web.Timer.Epoch + 1);
        Play.Tap("Calendar");
        Assert.Equal((1, true), (DayPass.Current, IsLive("Buy")));
        Assert.Equal(30, Claim("0/일반Item"));

        int asked = 0;
        ApiGateway.Instance!.BindMethodResult("SetDayPassAdd", _ => asked++);
        Play.Skip(400 * Day);
        Play.Skip(Day);
        Assert.Equal((-1, false), (DayPass.Current, IsLive("Calendar")));
        Assert.Null(Doors.ScreenOf("Pass")!.GetBelow<DayPass>());
        Assert.InRange(asked, 1, 2);
    }

    private static string Leftmost(PassSubPopup.Pass pass) =>
        pass.Generaltem.First(cell => HitTest.IsOnTop(cell.Obj)).DataKey;

    private void Buy()
    {
        Play.Set("용돈/남음", 10000L);
        Play.Tap("Buy");
        Play.Tap("Product/Buy");
        Play.Tap("구매");
        SteppedGame.Until(
            () => MainScreen.Instance!.Popups.GetBelow<ProductPopup>(inactive: true) is null, "the purchase");
    }
}
