using Brix.Kit;
using Brix.Q5;
using Brix.UI;
using Engine;
using static Brix.Kit.Parts;
using static Brix.Widgets;
using RankType = Brix.Server.BlackboardNet.RankType;

namespace Brix;

/// <summary>How a ranking looks, in its popup and in the arena alike.</summary>
internal static class RankingParts
{
    private const float RowHeight = 112, PlaceWidth = 152, NameOnStep = 284;

    /// <summary>Podium, rows and the own row of a list.</summary>
    /// <param name="holder">Carries the list's behaviour.</param>
    /// <param name="podium">Its height.</param>
    /// <param name="chosen">Hears a row that is pressed.</param>
    /// <param name="own">Where the player's own place is kept.</param>
    public static SceneObject Board(
        SceneObject holder, RankType mode, float podium, Action<Ranker> chosen, string own = "User/랭킹")
    {
        SceneObject board = Column(Look.Space.Gap,
            Strip(Content.Sprite("look/thumbs/ThumbPodium"), podium).Holding(
                Line(Look.Space.Tight,
                    Step(2, "steel", 116, podium - 170, out ModelBehaviour second),
                    Step(1, "gold", 140, podium - 148, out ModelBehaviour first),
                    Step(3, "wood", 104, podium - 170, out ModelBehaviour third))
                    .Aligned(.5f, 1).Cover(new(0, 0, 0, 12))),
            Rows(RowHeight, 12, () => OtherRow(mode, chosen)).Get(out RowList rows),
            Ranked(RowOn(), mode, Look.Color.Gold, "String/화면/글/내순위").Named("Own").Get(out Ranker ownRow));
        holder.Add(new Rankers
        {
            mode = mode,
            myRanking = DataReference.Parse(own),
            models = [first, second, third],
            items = rows,
            myRanker = ownRow,
        });
        return board;
    }

    /// <summary>Gives a row a <see cref="Ranker"/> that shows in a face and two labels.</summary>
    public static Ranker Ranking(this SceneObject row, UserIcon face, Label nickname, Label level) =>
        row.Add(new Ranker
        {
            releaseOnDisable = false,
            icon = face.icon,
            grade = face.grade!,
            nickname = nickname,
            lv = level,
        });

    /// <summary>A player's name, which takes the room that is left and is cut off where that ends.</summary>
    public static SceneObject Name(out Label name, Color? color = null, TextKind kind = TextKind.Heading) =>
        Text("", kind, color).Heavy().Get(out name).AsName().Named("Name").GrowX();

    public static void ShowProfile(IUser player) => Q5.ProfileDoor.Window.ShowAnother(player);

    private static SceneObject OtherRow(RankType mode, Action<Ranker> chosen)
    {
        SceneObject row = Ranked(Row(), mode, Look.Color.TextSoft).Get(out Ranker ranker);
        return row.Clickable(() => chosen(ranker));
    }

    /// <param name="caption">Path of the words over a place that is written as a bare number.</param>
    private static SceneObject Ranked(SceneObject row, RankType mode, Color placeColor, string? caption = null)
    {
        SceneObject written = Body("", placeColor).Heavy().Center().Unbroken().Get(out Label place);
        if (caption is not null) written = Column(0, Small("").Center().Unbroken().Saying(caption), written);
        row.Height(RowHeight).Holding(
            written.Width(PlaceWidth),
            Face(size: 92).Get(out UserIcon face),
            Name(out Label name),
            Body("", Look.Color.TextSoft).Unbroken().Get(out Label level),
            Number("").Right().Width(mode == RankType.Arena ? 140 : 108).Get(out Label score));
        Ranker ranker = row.Ranking(face, name, level);
        ranker.ranking = place;
        if (mode == RankType.Arena) ranker.point = score;
        else ranker.stage = score;
        return row;
    }

    private static SceneObject Step(int place, string clay, float height, float figure, out ModelBehaviour model)
    {
        const float Top = 26;
        SceneObject step = Layers(
            Clay(Look.Clay(clay).Base).Cover(),
            Box(Look.Clay(clay).Base).Cover(new(0, Top, 0, 0)),
            Clay(Look.Clay(clay).Light).AlongTop(0, Top + Look.Space.Tight),
            Preview(figure, ModelBehaviour.Flags.ManualRelease, facesLeft: place == 3)
                .Pin(.5f, 0, 0, Top - figure).Get(out model),
            Name(out Label name, Look.Color.Ink, TextKind.Small).Center()
                .AlongBottom(0, 44, Look.Space.Tight))
            .Named($"Step{place}").Size(NameOnStep + 2 * Look.Space.Tight, height);
        model.onNickname.Bind(text => name.Text = text);
        return step;

        static SceneObject Clay(Color color) =>
            Thumb(Content.Catalogue.WhiteBeside("look/ui/panel"), Look.Radius.Tag).Tint(color);
    }
}
