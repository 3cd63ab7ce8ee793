using Brix;
using Brix.Server;
using Engine;
using Play;

namespace Gallery;

/// <summary>
/// A screen of the game behind its door, in the real game scene, with a server of its own that is gone afterwards.
/// </summary>
internal sealed class GameScreen(string door) : IShown, IDisposable
{
    /// <summary>Stands for no door: the main screen by itself.</summary>
    public const string Main = "Main";

    private GamePlay? play;

    /// <summary>The doors that can be given, the gallery's own among them.</summary>
    public static IEnumerable<string> Names =>
        Found<Door>.Make().Append(new ShopTestDoor()).Select(known => known.Name).Order(StringComparer.Ordinal)
            .Prepend(Main);

    public string Name => door;

    public (int Width, int Height) Size => (540, 960);

    public float At => 1;

    public void Show(Options options)
    {
        // Nobody looks at the way in.
        Screen.Minimised = true;
        play = new(options.IsNew ? Who.New : Who.Tester, language: options.Language, fights: true, inWindow: true);
        if (options.Field is { } field) Enter(play, field);
        if (door != Main) EndScene();
        Screen.Minimised = false;
        if (door == Main) return;
        Doors.Add(new ShopTestDoor());
        Door found = Doors.All.FirstOrDefault(known => known.Name == door) ?? throw new KeyNotFoundException(
            $"There is no door \"{door}\". There are: {string.Join(", ", Names)}.");
        if (((found as PageDoor)?.Host ?? door) == Brix.Q5.ChatDoor.Key) SampleTalk.Hold(play);
        found.OpenSample();
    }

    public void Dispose() => play?.RemoveFiles();

    /// <summary>A new player's opening would hide the screen.</summary>
    private static void EndScene()
    {
        Scenario.Instance!.Enabled = false;
        Scenario.Instance.Skip();
        SteppedGame.Until(() => !HideCanvas.Instance!.Hidden, "the end of the scene");
    }

    private static void Enter(GamePlay play, string field)
    {
        bool isLockedStage = BlackboardNet.FieldMap(field) == BlackboardNet.Map.Stage
            && string.CompareOrdinal(field, Stages.Open) > 0;
        if (isLockedStage) play.Set("스테이지/오픈", field);
        Brix.UI.VS versus = Brix.UI.VS.Instance!;
        versus.Enemy = "Assets/Data/Table/Enemy/PromotionE.json";
        versus.Title = "별사탕";
        Brix.Game.Instance!.EntryField(field);
        SteppedGame.Until(
            () => Brix.Q5.Field.Instance is { IsCratedScene: true } now && now.FieldID == field, "the field " + field);
    }
}
