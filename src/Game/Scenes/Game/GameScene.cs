using Engine;

namespace Brix;

/// <summary>The game itself: the stage on which the player stands, and above it who he is and what he owns.</summary>
public static class GameScene
{
    public const string Name = "Game";

    /// <summary>Takes the place of all other scenes.</summary>
    public static void Enter()
    {
        Scenes.LoadAlone(Name, Compose);
        FadeInOut.FadeOut("", immediately: true);
        Q5.Field.Instance!.Create(Player.User.Dictionary("스테이지").String("현재", "")!);
        FadeInOut.FadeIn("");
    }

    public static void Compose()
    {
        SceneServices.Compose();
        new SceneObject("Field").Add<Q5.Field>();
        new SceneObject("Application").Add<Q5Behaviour>(a => (a.flags, a.quitText) = (ApplicationBehaviour.Flags.QuitToBackkey, DataReference.Parse("String/시스템/종료")));
        PlatformServices.ComposeGame();
        new SceneObject("Stage").Add<StageView>();
        MainScreen.Compose();
        Audio.PlayMusic("music_field");
    }
}
