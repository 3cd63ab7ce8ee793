namespace Engine;

/// <summary>The engine's static state in one place, so that one test cannot reach the next.</summary>
public static class Statics
{
    public static void Reset()
    {
        Scenes.Reset();
        SceneLoop.Reset();
        Ticks.Reset();
        Routines.Reset();
        Crowd.Reset();
        Graveyard.Reset();
        Clock.Reset();
        FigureLibrary.Reset();
        Content.Reset();
        Loadables.Reset();
        Downloads.Reset();
        SpriteAtlas.Reset();
        Audio.Reset();
        Preferences.Reset();
        PlayerFolder.Reset();
        DeviceInfo.Reset();
        SafeFile.Told();
        DeviceServices.Reset();
        Camera.Reset();
        Canvas.Reset();
        Renderer.Reset();
        Graphics.Reset();
        Input.Reset();
        Clipboard.Reset();
        Screen.Reset();
        Log.Reset();
    }
}
