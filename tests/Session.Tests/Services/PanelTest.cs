/*
 * Gives each test a freshly reset game with one scene, its services and a temporary player folder.
 * The state is static, so it is reset both before and after a test. Dispose fails a test that
 * leaves log lines behind; expected ones have to be fetched with TakeLog.
 */
using Brix;
using Engine;

namespace Game.Tests.Services;

/// <summary>Base of the tests of services that need a scene, but no server.</summary>
public abstract class PanelTest : IDisposable
{
    private readonly List<string> log = [];

    protected PanelTest()
    {
        FrameworkState.Reset();
        SessionState.Reset();
        TestServer.LoadContent();
        StandInPanel.OffersTrials = true;
        Log.Written += entry => log.Add(entry.Text);
        PlayerFolder.Root = Directory.CreateTempSubdirectory("player").FullName;
        new SceneObject("Pump").Add<BehaviourManager>();
        Engine.Scenes.LoadAlone("Test", () =>
        {
            SceneServices.Compose();
        });
        Panels.Pass(1);
    }

    public void Dispose()
    {
        // Read before the resets, so the folder to delete is surely this test's.
        string folder = PlayerFolder.Root;
        FrameworkState.Reset();
        SessionState.Reset();
        Directory.Delete(folder, recursive: true);
        Data.Root.Remove("User");
        Assert.Empty(log);
        GC.SuppressFinalize(this);
    }

    protected string[] TakeLog()
    {
        string[] lines = [.. log];
        log.Clear();
        return lines;
    }
}
