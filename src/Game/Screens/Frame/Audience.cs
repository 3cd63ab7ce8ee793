using Engine;

namespace Brix;

/// <summary>Whether the player would see a scene of the story: he looks at the fight, and nothing else is open.</summary>
internal sealed class Audience : Component
{
    /// <summary>
    /// The column of a wide window always holds a screen, perhaps the board: there a scene waits until he leans back.
    /// </summary>
    private const float LeansBack = 5;

    private float untouched;

    public static bool IsThere => MainScreen.Instance is { } screen
        && !Screen.Unseen && !IsAsked && !Shows(screen.Popups) && !Shows(Cache.LocalCanvas?.Object)
        && (MainScreen.IsWide ? screen.Object.Get<Audience>()!.untouched >= LeansBack : Doors.Sheet is null);

    private static bool IsAsked =>
        DialogWindow.Instance is { Object.ActiveInHierarchy: true } || StandInPanel.IsOpen || Q5.Tutorial.IsOpen;

    // The sleeping window lies on the local canvas.
    private static bool Shows(SceneObject? canvas) => canvas?.Children.Any(part => part.Active) == true;

    protected override void OnFrame(float delta) => untouched = Input.Held ? 0 : untouched + Clock.UnscaledDelta;
}
