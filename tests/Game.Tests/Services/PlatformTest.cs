using Brix;
using Engine;
using Game.Tests.Session;

namespace Game.Tests.Services;

/// <summary>Base of the tests in which a player answers the stand-ins' panels by pointer, over a session with its server.</summary>
public abstract class PlatformTest : SessionTest
{
    private protected static SceneObject? Panel => Engine.Scenes.Find("/StandIn");

    /// <summary>Taps an answer of the panel on screen. Whatever lies over it would be hit instead.</summary>
    private protected static void Answer(string text)
    {
        Frame(30);
        SceneObject panel = Panel ?? throw new InvalidOperationException("There is no panel to answer.");
        SceneObject button = panel.Find(text == "X" ? "Dim/Popup/Head/Close" : $"Dim/Popup/Answers/{text}") ?? panel.GetAllBelow<Button>().First(b => b.Object.Name == text).Object;
        Input.Feed(new(InputKind.PointerDown, Position: HitTest.MiddleOf(button)));
        Frame();
        Input.Feed(new(InputKind.PointerUp, Position: HitTest.MiddleOf(button)));
        Frame(30);
    }

    private protected static bool IsBusy => LoadingIcon.Instance is { Object.Active: true };
}
