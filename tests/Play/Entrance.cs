using Brix;
using Engine;

namespace Play;

/// <summary>What leads a player from the title into the game, without the title's pictures.</summary>
internal sealed record Entrance(Connect Connect, AssetPatch Patch, Login Login)
{
    public bool IsReady => Connect.IsConnected && Patch.IsLoaded;

    /// <summary>Nobody logs in before <see cref="Login"/> is enabled, and nothing asks the player.</summary>
    public static Entrance Open()
    {
        PlatformServices.Consent = new LocalConsent { Applies = false };
        Entrance? opened = null;
        Engine.Scenes.Load("Login", () =>
        {
            SceneServices.Compose();
            opened = new(
                new SceneObject("Connect").Add<Connect>(),
                new SceneObject("AssetPatch").Add<AssetPatch>(),
                new SceneObject("Login").Add(new Login { game = GameScene.Enter }, l => l.Enabled = false));
        });
        return opened!;
    }
}
