using Brix;
using Brix.Kit;
using Engine;

namespace Framework.Tests.Services;

/// <summary>Base of the tests in which a scene with its services is used as a player would.</summary>
public abstract class ServicesTest : FrameworkTest
{
    protected List<string> Calls { get; } = [];
    protected SceneObject Surface { get; private set; } = null!;

    protected ServicesTest()
    {
        Data.Root.Clear();
        Data.Root["String"] = Parser.ToData("""
            {"시스템":{"알림":"알림"},"화면":{"버튼":{"예":"예","아니요":"아니요","확인":"확인","취소":"취소","끝내기":"끝내기"}}}
            """, ".json");
        MakePump();
        Scenes.LoadAlone("Test", () =>
        {
            SceneServices.Compose();
            Surface = Parts.Surface("Surface").Under(null);
        });
        Frame();
    }

    protected static void Wait(float seconds)
    {
        for (float time = 0; time < seconds; time += FrameTime) Frame();
    }

    protected static void Tap(SceneObject part)
    {
        Frame();
        Input.Feed(new(InputKind.PointerDown, Position: HitTest.MiddleOf(part)));
        Frame();
        Input.Feed(new(InputKind.PointerUp, Position: HitTest.MiddleOf(part)));
        Frame();
    }

    /// <summary>As somebody who has seen what is there.</summary>
    protected static void GoBack()
    {
        Wait(.5f);
        GoBackInHaste();
    }

    protected static void GoBackInHaste()
    {
        Input.Feed(new(InputKind.KeyDown, Key: Key.Escape));
        Input.Feed(new(InputKind.KeyUp, Key: Key.Escape));
        Frame();
    }

    protected static string TextOf(SceneObject part) => string.Concat(part.GetAllBelow<Label>().Select(l => l.Text));
}
