using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>
/// The title: the picture, the services of every scene, and the parts that find the way to the
/// server and into the game.
/// </summary>
public static class TitleScene
{
    public const string Name = "Title";

    /// <summary>Reads what needs no window. Call it on another thread while one opens.</summary>
    public static void ReadAhead()
    {
        Task.Run(() => Look.Reference);
        Content.Catalogue.Atlas.SmallFirst = true;
        Audio.ReadAhead();
    }

    public static void Compose()
    {
        // First of all: its request is under way while the rest is made.
        new SceneObject("PreServer").Add<PreServer>();
        SceneServices.Compose();

        var flow = new TitleFlow(
            new SceneObject("Connect")
                .Add(new Connect { systemMessage = TitleTexts.System("점검"), connectError = TitleTexts.System("연결실패") }),
            Waiting("AssetPatch", new AssetPatch { retryPatch = TitleTexts.System("받기실패") }),
            Waiting("Login", new Login { relogin = TitleTexts.System("다시로그인"), game = GameScene.Enter }));
        var title = new SceneObject("Title");
        title.Add(new KeyAction { keyActions = flow.Actions });
        ApplicationBehaviour application = title.Add(new ApplicationBehaviour
        {
            flags = ApplicationBehaviour.Flags.QuitToBackkey,
            quitText = TitleTexts.System("종료"),
        });
        application.onChangeLanguge.Bind(flow.ShowLanguage);
        // The scene must stand before anything goes on in it.
        SceneLoop.Current.Post(() => flow.Begin(application));
        Audio.PlayMusic("music_menu");
    }

    /// <summary>A part that begins when the flow switches it on.</summary>
    private static T Waiting<T>(string name, T part) where T : Component
    {
        new SceneObject(name).Add(part).Enabled = false;
        return part;
    }
}
