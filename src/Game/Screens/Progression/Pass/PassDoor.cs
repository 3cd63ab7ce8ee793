using Brix.Kit;
using Brix.UI;
using Engine;
using static Brix.Kit.Parts;
using static Brix.PassParts;
using static Brix.Server.BlackboardNet;
using static Brix.Widgets;

namespace Brix;

/// <summary>The popup of the passes: three that are always there, and the calendar pass while one is open.</summary>
internal sealed class PassDoor() : Door("Pass", DoorKind.Popup)
{
    private static readonly PassKind[] kinds =
    [
        new("Chapter", "챕터", "pass_chapter", "스테이지", UserMask.패스_챕터, "autumn", ("hero_boat", "guardian")),
        new("Level", "레벨", "pass_level", "LV", UserMask.패스_레벨, "mine", ("hero_sleepy", "lampspirit")),
        new("Time", "접속시간", "pass_time", "접속시간", UserMask.패스_시간, "snow", ("healer", "scholar")),
    ];

    private int chosen;

    /// <param name="Moves">The key of the player's document that moves the pass on.</param>
    private sealed record PassKind(
        string Name, string Key, string Product, string Moves, UserMask Mask, string Field, (string, string) Cast)
    {
        public string Dot => "Pass/Due/" + Key;
    }

    public override string[] Dots => ["Pass"];

    /// <summary>A new one begins at the next reward.</summary>
    public override bool Kept => false;

    public override SceneObject Build()
    {
        string[] dots = [.. kinds.Select(kind => kind.Dot), DayPassPage.Dot];
        if (!Notifications.IsOn(dots[chosen]) && Array.FindIndex(dots, Notifications.IsOn) is >= 0 and var due)
            chosen = due;
        PassSubPopup[] passes = [.. kinds.Select(Page)];
        SceneObject[] tabs = [.. kinds.Zip(passes, PassTab), DayPassPage.Tab(out Label remain)];
        SceneObject popup = Popup(Words.Of("화면/메뉴/패스"),
            Tabs(tabs),
            Column(Look.Space.Gap,
                Column(0, [.. passes.Select(pass => pass.Object)]),
                Buttons(out Button all, out Button buy, out Product product)).Get(out SceneObject lasting),
            DayPassPage.Place().Hidden().Get(out SceneObject calendar));

        PassPopup screen = popup.Add(new PassPopup
        {
            Subpopup = passes,
            AllBtn = all,
            PurchaseBtn = buy.Object,
            PassPurchaseProduct = product,
            Spawn = ProductSpawner(popup),
            SelectTab = chosen % passes.Length,
        });
        all.Clicked.Bind(screen.OnPassAllReward);
        buy.Clicked.Bind(screen.OnPassPurchaseBtn);
        foreach ((int index, SceneObject tab) in tabs.Index())
        {
            tab.Get<Toggle>()!.Changed.Bind(on =>
            {
                if (on) Turn(index);
            });
        }
        MainScreen.Instance!.Control(Name).Get<DayPassBtn>()!.Attach(tabs[^1], remain, hidden: () =>
        {
            if (calendar.Active) Turn(screen.SelectTab);
        });
        Show(chosen = tabs[chosen].Active ? chosen : 0);
        return popup;

        void Turn(int index)
        {
            Show(chosen = index);
            if (index < passes.Length) screen.SetTab(index);
        }

        void Show(int index)
        {
            for (int i = 0; i < tabs.Length; i++) tabs[i].Get<Toggle>()!.SetQuietly(i == index);
            for (int i = 0; i < passes.Length; i++) passes[i].Object.Active = i == index;
            lasting.Active = index < passes.Length;
            calendar.Active = index == passes.Length;
        }
    }

    private static SceneObject PassTab(PassKind kind, PassSubPopup pass) =>
        Tab(Words.Of($"패스/{kind.Key}/탭")).Named(kind.Name).Dotted(kind.Dot).Holding(pass.Reddot);

    private static PassSubPopup Page(PassKind kind)
    {
        SceneObject page = Column(Look.Space.Gap,
            Scenery(kind.Field, kind.Cast, StripHeight, Title(TitleOf(kind.Product)), Words.Of($"패스/{kind.Key}/설명")),
            Tracks(Words.Of($"패스/{kind.Key}/단계"),
                out SceneObject row, out ScrollRectPosition position, out SceneObject locked))
            .Named(kind.Key).Hidden();

        PassSubPopup pass = page.Add(new PassSubPopup
        {
            PassKey = kind.Key,
            ShopKey = kind.Product,
            UpdateEvent = kind.Moves,
            PassMask = kind.Mask,
            PassObj = row,
            SrPos = position,
            SR = position.Object.Get<ScrollView>(),
            Reddot = new SceneObject("Reddot").Hidden(),
        });
        pass.onUpdated.Bind(() => locked.Active = !pass.IsBought);
        return pass;
    }
}
