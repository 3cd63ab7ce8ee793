/*
 * Counts the requests to hide and switches the listed canvases and objects only when the first
 * comes and the last goes, so each Hide needs its own Show.
 */
using Engine;

namespace Brix;

/// <summary>Hides the interface while anybody wants it hidden: a cut scene, a capture.</summary>
public class HideCanvas : Component
{
    private int hide;

    public static HideCanvas? Instance { get; private set; }

    public List<Canvas> canvs { get; set; } = [];
    public List<SceneObject> sceneObjects { get; set; } = [];

    public bool Hidden => hide > 0;

    public void Hide()
    {
        if (hide++ == 0) Switch(false);
    }

    public void Show()
    {
        if (BehaviourManager.ApplicationQuit) return;
        // After two calls of Hide, the first Show only lowers the count to 1; the second switches
        // everything on.
        if (hide-- == 1) Switch(true);
    }

    protected override void OnCreated() => Instance = this;

    protected override void OnDestroyed() => Instance = null;

    private void Switch(bool visible)
    {
        foreach (Canvas canvas in canvs) canvas.Enabled = visible;
        foreach (SceneObject item in sceneObjects) item.Active = visible;
    }
}
