using Brix;
using Brix.Kit;
using Engine;

namespace Gallery.Entries;

/// <summary>The title at each of its steps, without a server behind it.</summary>
public sealed class TitlePages : IEntries
{
    private static TitlePicture picture = null!;

    private static readonly (string Name, Action<SceneObject> Show)[] steps =
    [
        ("title", column => column.Holding(new TitleView(Terms(column)).Part, Shown(new LoginView().Part))),
        ("title_progress", column =>
        {
            var view = new TitleView(Terms(column)) { ShowsProgress = true };
            view.Progress("불러오는 중", .4f);
            column.Holding(view.Part);
        }),
        ("title_tap", column => column.Holding(new TitleView(Terms(column)) { AsksForTap = true }.Part)),
        ("title_name", column => column.Holding(new TitleView(Terms(column)).Part, Shown(new NicknameView().Part))),
        ("title_notices", column => column.Holding(new TitleView(Terms(column)).Part, Shown(new NoticesView().Part))),
        ("title_update", column => column.Holding(new TitleView(Terms(column)).Part, Shown(new UpdateView().Part))),
        ("title_story", column =>
        {
            column.Holding(new TitleView(Terms(column)) { ShowsName = false }.Part);
            new StoryView(column, picture).Tell();
        }),
        ("title_servers", ShowServers),
    ];

    public IEnumerable<IEntry> All => steps.Select(step => new Page(step.Name, step.Show));

    private static SceneObject Shown(SceneObject part) => part.Hidden(false);

    private static TermsView Terms(SceneObject column)
    {
        var terms = new TermsView();
        column.Holding(terms.Part);
        return terms;
    }

    private static void ShowServers(SceneObject column)
    {
        Data.Root["ServerList"] = Json.ToJsonObject("""{"ko_1":{"Nickname":"달토끼","LV":47},"ko_4":{},"en_1":{}}""");
        var login = new LoginView();
        column.Holding(new TitleView(Terms(column)).Part, Shown(login.Part));
        SceneLoop.Current.Post(login.Window.ShowServerList);
    }

    private sealed record Page(string Name, Action<SceneObject> Show) : IEntry
    {
        public float At => 1.2f;

        public void Build(SceneObject canvas)
        {
            picture = new();
            SceneObject column = Parts.Layers().InColumn().Under(canvas);
            Show(column);
            column.Find("TermsText")!.ToFront();
        }
    }
}

/// <summary>The choice of the hero.</summary>
public sealed class HeroPage : IEntry
{
    public string Name => "hero_select";

    public void Build(SceneObject canvas)
    {
        var picture = new TitlePicture();
        picture.Wake();
        Parts.Layers(new HeroView(picture).Part.Hidden(false)).InColumn().Under(canvas);
    }
}
