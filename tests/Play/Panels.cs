using Brix;
using Engine;

namespace Play;

/// <summary>Uses the stand-ins' panels as a player does.</summary>
internal static class Panels
{
    public static SceneObject? Panel => Engine.Scenes.Find("/StandIn");

    public static bool IsBusy => LoadingIcon.Instance is { Object.Active: true };

    /// <summary>
    /// Taps an answer of the panel on screen, or its close button "X". Whatever lies over it would be hit instead.
    /// </summary>
    public static void Answer(string text)
    {
        Pass(30);
        SceneObject panel = Panel ?? throw new InvalidOperationException("There is no panel to answer.");
        SceneObject button =
            panel.GetAllBelow<Button>().First(b => b.Object.Name == (text == "X" ? "Close" : text)).Object;
        Input.Feed(new(InputKind.PointerDown, Position: HitTest.MiddleOf(button)));
        Pass(1);
        Input.Feed(new(InputKind.PointerUp, Position: HitTest.MiddleOf(button)));
        Pass(30);
    }

    public static void Pass(int frames) => SteppedGame.Pass(frames);
}
