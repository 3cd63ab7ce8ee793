using Brix;
using Brix.Kit;
using Engine;

namespace Game.Tests.Screens.Shared;

public class CellTests : WidgetTest
{
    private static ItemTooltip? Tip => Engine.Scenes.FindAny<ItemTooltip>();

    [Fact]
    public void A_tooltip_tells_of_what_the_cell_shows_now_and_stays_inside_the_window()
    {
        SceneObject part = Show(Widgets.FixedCell().Get(out ItemFixed cell), x: 1, y: 0);
        cell.Initialize("골드", (NumberUnit)1234);
        cell.Initialize("03000001", (NumberUnit)3, (NumberUnit)5);
        Assert.Equal("3/5", Read(part));
        Play.Tap("03000001");
        Assert.StartsWith("녹슨 나침반 | 가지고만", Read(Tip!.Object));
        Rect window = Cache.LocalCanvas!.Rect, own = Tip.Object.Rect!.Rect;
        Assert.True(Tip.Transform.LocalPosition.Y + own.YMax <= window.YMax - part.Rect!.Rect.Height);
        Assert.True(Tip.Transform.LocalPosition.X + own.XMax <= window.XMax - Look.Space.Edge);

        // Goods that nothing explains must not keep the words of those before them.
        cell.Initialize("Icon/CharacterB", (NumberUnit)123456, (NumberUnit)4800);
        Assert.Equal("123456\n/4800", Read(part));
        Play.Tap(part.Name = "Face");
        Assert.Null(Tip);

        Play.Set("보석", 1234L);
        cell.Initialize("보석", default);
        part.Active = false;
        part.Active = true;
        Play.Tap("보석");
        Assert.Equal("보석 | 소환과 상점에서 써요.\n보유량 1,234", Read(Tip!.Object));
        Play.Set("보석", 1235L);
        Assert.EndsWith("보유량 1,235", Read(Tip.Object));
        // Nor does it tell what a show has yet to reveal.
        MainScreen.Instance!.HoldGoods(true);
        Play.Set("보석", 9999L);
        Assert.DoesNotContain("보유량", Read(Tip.Object));
        MainScreen.Instance.HoldGoods(false);
        GamePlay.PressKey(Key.Escape);
        Assert.Equal((null, false), (Tip, DialogWindow.Instance!.Object.Active));

        Play.Tap("보석");
        Input.Feed(new(InputKind.Wheel, Position: new(0, 1)));
        GamePlay.Pass(2);
        Assert.Null(Tip);

        Play.Tap("보석");
        part.Active = false;
        GamePlay.Pass(2);
        Assert.Null(Tip);

        part.Active = true;
        Play.Tap("보석");
        Engine.Screen.Resize(1280, 720);
        GamePlay.Pass(2);
        Assert.Null(Tip);
    }

    [Fact]
    public void A_won_hat_says_where_it_is_put_on()
    {
        SceneObject part = Show(Widgets.FixedCell().Get(out ItemFixed cell));
        Play.Set("Helmet", 2u);
        cell.ShowGoods("Helmet", 2u);
        Play.Tap(part.Name = "Hat");
        Assert.Equal("모자 | 프로필의 모자 버튼에서 골라 쓸 수 있어요.", Read(Tip!.Object));
    }

    [Fact]
    public void Goods_show_how_many_there_are_or_how_likely_they_are()
    {
        SceneObject part = Show(Widgets.FixedCell().Get(out ItemFixed cell));
        (string Name, object Amount, string Text)[] cases =
            [("보석", 5L, "5"), ("보석", .25, "25%"), ("마스크", 2u, ""), ("Helmet", 2u, ""), ("패스_일일", 30L, "")];
        Assert.Equal(cases.Select(c => c.Text), cases.Select(c =>
        {
            cell.ShowGoods(c.Name, c.Amount);
            return Read(part);
        }));
    }

    [Fact]
    public void An_inventory_cell_can_be_chosen_once_its_item_is_owned_and_writes_nothing()
    {
        List<int> chosen = [];
        SceneObject part =
            Widgets.InventoryCell(InventoryItem.Serialize.StartAndEnable, (item, _) => chosen.Add(item.ID));
        Show(part.Named("00000002").Get(out InventoryItem cell));
        Assert.Equal(("2등급", null, ""), (Read(part), GamePlay.Live("00000002"), Play.Differences()));

        Play.Set("인벤토리/무기", List("[[0,0],[0,0],[3,4,7]]"));
        Play.Set("장착/0", "00000002");
        cell.Initialize(2, true, true);
        Assert.Equal("2등급", Read(part));
        cell.ForceUpdate(2);
        Assert.Equal("Lv.4 | 2등급 | 장착 | 3/5", Read(part));
        Assert.Equal("22111",
            string.Concat(cell.starLevel!.stars.Select(star => SpriteAtlasLoader.FindSpriteKey(star.Sprite)[^1])));
        Play.Tap("00000002");
        Assert.Equal([2], chosen);

        // Unlike gear, one copy of any artifact is worth something, also of the last.
        Play.Set("인벤토리/유물", new ListObject(Enumerable.Repeat(List("[1,0]"), 16)));
        cell.ForceUpdate(0x0300000F);
        Assert.Equal((1, "1/1"), (cell.copies!.Value, cell.text!.Text));
    }

    [Fact]
    public void A_binder_hears_the_nearest_control_until_it_is_released()
    {
        int heard = 0;
        SceneObject held = Parts.Primary("").Named("Held").Repeating(_ => { }), toggle = Parts.Switch();
        Show(Parts.Line(16, held, toggle));
        SelectableEvent binder = new SceneObject("Binder").Add<SelectableEvent>(s => s.autoFind = false);
        binder.onEvent.Bind(() => heard++);
        binder.FindSelectable(held.Children[0]);
        Assert.IsType<PointerDownEvent>(binder.Selectable);
        Play.Tap("Held");
        Assert.Equal(1, heard);

        binder.FindSelectable(toggle);
        foreach (string control in (string[])["Held", "Switch", "Switch"]) Play.Tap(control);
        Assert.Equal(2, heard);
        binder.Release();
        Play.Tap("Switch");
        Assert.Equal(2, heard);
        binder.FindSelectable(toggle);
        Assert.Equal(3, heard);
    }

    [Fact]
    public void Times_levels_and_ranks_are_written_as_the_player_knows_them()
    {
        Assert.Equal(["01:01:01", "1일", "1일", "2일"],
            ((long[])[3661, 86400, 89999, 90000]).Select(RemainText.GetRemain));
        Assert.Equal("24:00:00", RemainText.Clock(86400));
        Assert.Equal("+10.00%", LevelTable.ToPropertyDisplay(0.0, .1));
        var table = new LevelTable(DataOperation.Parse("#x = 2.0 + a.lv * 0.25"), [], "a", "lv") { DisplayName = "힘" };
        Assert.Equal("힘 +25.00%", table.ToSizeString(2));

        Show(Widgets.Face()).Get(out Brix.Q5.UserIcon face);
        Assert.Equal([null, "Icon/IconGrade00", "Icon/IconGrade07", null],
            ((string[])["", "0", "99999", "100000"]).Select(place =>
            {
                face.SetGradeIcon(place);
                return face.grade!.Enabled ? SpriteAtlasLoader.FindSpriteKey(face.grade.Sprite) : null;
            }));
        face.SetIcon("B");
        face.SetIcon("");
        var toasts = face.Object.Add<Brix.UI.ToastCostumeCondition>();
        toasts.TryCostumeToast(face.icon);
        Assert.StartsWith("나루: ", Toasted);
        toasts.TryHelmetToast(face.icon);
        Assert.StartsWith("승급 1단계", Toasted);
        Assert.Equal("공격력", Brix.UI.Strings.OperationToRetentionBuff("전체_공격력"));
    }

    [Fact]
    public void A_new_day_is_told_once_however_often_the_server_writes_it()
    {
        long now = Web.Timer.Epoch, told = 0;
        Play.Set("데이터_갱신/일일", now);
        DayChange day = new SceneObject("Screen", MainScreen.Instance!.Object).Add<DayChange>();
        day.onNewDay.Add(() => told++);
        foreach ((int seconds, int times) in (ReadOnlySpan<(int, int)>)[(0, 0), (86400, 1), (86400, 1), (2 * 86400, 2)])
        {
            Play.Set("데이터_갱신/일일", now + seconds);
            Assert.Equal(times, told);
        }
    }
}
