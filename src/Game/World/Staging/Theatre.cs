using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>All with which the battlefield is shown and staged: cameras, curtain, talk, scripts, a boss's entrance, the stick and the music.</summary>
public static class Theatre
{
    /// <summary>The fade over the battlefield. It lies below the interface and takes no clicks.</summary>
    public const string Curtain = "장막";

    private const int CurtainOrder = -10;

    /// <summary>Adds it to the scene being composed, after the scene's services.</summary>
    public static CameraRig Compose()
    {
        CameraRig rig = new SceneObject("Cameras").Add<CameraRig>();
        Parts.Surface("Curtain", CurtainOrder, SceneServices.Fade(Curtain, takesClicks: false)).Under(null);
        return rig;
    }

    internal static void Reset()
    {
        SoundManager.Reset();
        SoundPlay.Reset();
        MusicPlay.Reset();
        Cameras.Reset();
        CameraConfiner.Reset();
    }
}
