using Brix.Kit;
using Brix.UI;
using Engine;
using static Brix.Kit.Parts;
using static Brix.PassParts;
using static Brix.Widgets;

namespace Brix;

/// <summary>The calendar pass as it looks: the last tab of the passes, and its page.</summary>
internal static class DayPassPage
{
    public const string Dot = "Pass/Day";

    private const string ProductID = "pass_day";
    private const float LineHeight = 34;

    public static SceneObject Tab(out Label remain)
    {
        SceneObject tab = Parts.Tab(Words.Of("패스/일일/탭")).Named("Calendar").Get(out Label name);
        name.Object.AlongTop(4, LineHeight + 6);
        return tab.Holding(Small("").Center().Unbroken().AlongBottom(4, LineHeight).Get(out remain)).Dotted(Dot);
    }

    /// <summary>Holds a new page each time it shows, for another pass may have begun since.</summary>
    public static SceneObject Place()
    {
        SceneObject place = Column(0);
        SceneObject? page = null;
        SceneEvent shown = new(), hidden = new();
        shown.Bind(() => page = Build().Under(place));
        hidden.Bind(() => page?.Hidden().Destroy());
        place.Add<BehaviourEvent>(life =>
            life.events.AddRange(
                new(BehaviourEvent.Behaviour.Enable, shown), new(BehaviourEvent.Behaviour.Disable, hidden)));
        return place;
    }

    private static SceneObject Build()
    {
        SceneObject page = Column(Look.Space.Gap,
            Scenery("meadow", ("beekeeper", "archer"), StripHeight, Title(TitleOf(ProductID)), Words.Of("패스/일일/설명"))
                .Holding(
                    Line(Look.Space.Tight,
                        Body(Words.Of("화면/글/남은시간"), Look.Color.TextSoft),
                        Heading("", Look.Color.GoldText).Get(out Label remain))
                        .Unbroken().Halo().Pin(0, 1, Look.Space.Edge, -Look.Space.Edge).Fitted()),
            Tracks("{0}", out SceneObject row, out ScrollRectPosition position, out SceneObject locked),
            Buttons(out Button all, out Button buy, out Product product)).Named(DayPass.Key);

        product.id = ProductID;
        DayPass pass = page.Add(new DayPass
        {
            PassObj = row,
            ScrollRectPos = position,
            RemainTxt = remain,
            Btn = all,
            Product = product,
            Spawn = ProductSpawner(page),
        });
        all.Clicked.Bind(pass.OnAllAcceptBtn);
        buy.Clicked.Bind(pass.OnInAppBtn);
        pass.onUpdated.Bind(() =>
        {
            locked.Active = !pass.IsBought;
            locked.GetBelow<Label>(inactive: true)!.Text =
                DayPass.IsInMail ? Words.Of("패스/받으면열림") : Words.Of("패스/일일/사면열림", pass.Reach);
        });
        return page;
    }
}
