using Brix.Core;
using Engine;

namespace Brix;

/// <summary>
/// Keeps a place's look in force while it is the topmost of its kind, and puts the one before back afterwards.
/// </summary>
public class EnvironmentOwner : OrderEvent
{
    private Color oldShadowColor = Color.Black, oldBackgroundColor = Color.White;
    private Material? oldSkybox;
    private ClearMode oldClearFlags;
    private Camera? mainCamera;

    public Environment? environment { get; set; }

    public override void OnTopOrder()
    {
        Apply();
        base.OnTopOrder();
    }

    public override void OnReleaseOrder()
    {
        Clear();
        base.OnReleaseOrder();
    }

    /// <summary>Goes over to another look, at once when this is the topmost.</summary>
    public void ResetEnvrionment(Environment? changed)
    {
        if (changed is null) return;
        bool top = IsTop;
        if (top) Clear();
        environment = changed;
        if (top) Apply();
    }

    public void Apply()
    {
        Environment.current = environment;
        if (environment is not { } look) return;
        oldShadowColor = Atmosphere.ShadowColor;
        look.shadow.Apply();
        look.fog.Apply();
        mainCamera = Cache.MainCamera;
        if (mainCamera is not null)
        {
            oldClearFlags = mainCamera.Clear;
            oldBackgroundColor = mainCamera.Background;
            mainCamera.Background = look.backgroundColor;
        }
        if (look.background == Environment.BackgroundClear.SolidColor) ClearBy(ClearMode.Color);
        else if (HasSky(look))
        {
            oldSkybox = Atmosphere.Sky;
            Atmosphere.Sky = look.skybox;
            ClearBy(ClearMode.Sky);
        }
        look.ambient.Apply();
        foreach (Environment.Lighting lighting in look.lightings) lighting.ApplyTexture();
    }

    public void Clear()
    {
        Environment.current = null;
        if (environment is not { } look) return;
        if (HasSky(look)) Atmosphere.Sky = oldSkybox;
        if (mainCamera.Alive())
        {
            mainCamera.Clear = oldClearFlags;
            mainCamera.Background = oldBackgroundColor;
        }
        Atmosphere.ShadowColor = oldShadowColor;
        look.ambient.Restore();
        oldSkybox = null;
        oldClearFlags = default;
    }

    /// <summary>
    /// Turns a sky's own settings, "_color", "_brightness", "_contrast" and "_saturation", into what its shader reads.
    /// </summary>
    public static void SetupSkybox(Material? material)
    {
        if (material is null) return;
        material.Keyword("_MINI_COLOR_ADJUST", true);
        Color color = material.Color("_color");
        material.Set("_coloradj", Utility.ColorAdjMatrix(new(color.R * 2, color.G * 2, color.B * 2, color.A * 2),
            material.Float("_brightness") * .01f, material.Float("_contrast") * .01f + 1,
            material.Float("_saturation") * .01f + 1));
    }

    private void ClearBy(ClearMode mode)
    {
        if (mainCamera is not null) mainCamera.Clear = mode;
    }

    private static bool HasSky(Environment look) =>
        look is { background: Environment.BackgroundClear.Skybox, skybox: not null };
}
