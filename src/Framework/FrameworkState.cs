namespace Brix;

/// <summary>
/// The static state of the engine and the framework in one place, so that one test cannot reach the next.
/// </summary>
public static class FrameworkState
{
    public static void Reset()
    {
        Engine.Statics.Reset();
        BehaviourManager.Reset();
        BrixPoolManager.Reset();
        OrderEvent.Reset();
        KeyAction.KeyActions.Clear();
        DialogWindow.Reset();
        Toast.Reset();
        LoadingIcon.Reset();
        WatchLoading.Reset();
        FadeInOut.Reset();
        BackKey.Reset();
        OrientationSystem.Reset();
        CameraEvent.Reset();
        Cache.Reset();
        DebugLines.Reset();
        Environment.current = null;
        EnvironmentLight.Reset();
        CameraPulse.Reset();
        Tremor.Reset();
        PostProcessOnePass.Reset();
        DataLoader.Reset();
        Initialization.instance = null;
        Setup.Reset();
        Assets.Reset();
        SpriteAtlasLoader.Reset();
        Kit.Letters.Reset();
    }
}
