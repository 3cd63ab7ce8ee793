using Engine;

namespace Brix;

/// <summary>Things of the scene that are asked for again and again.</summary>
public static partial class Cache
{
    private static Camera? cameraMain;
    private static RectTransform? localCanvas;

    public static Camera? MainCamera
    {
        get
        {
            if (!cameraMain.Alive())
                cameraMain = Camera.Main ?? Scenes.FindByTag("MainCamera")?.Get<Camera>() ?? Scenes.FindAny<Camera>();
            return cameraMain;
        }
    }

    /// <summary>The rectangle of the object tagged "LocalCanvas".</summary>
    public static RectTransform? LocalCanvas
    {
        get
        {
            if (localCanvas is not { Object.Alive: true }) localCanvas = Scenes.FindByTag("LocalCanvas")?.Rect;
            return localCanvas;
        }
    }

    internal static void Reset()
    {
        cameraMain = null;
        localCanvas = null;
        screenshot = null;
    }
}
