using Engine;

namespace Brix;

/// <summary>
/// Works over the picture of every camera. There is one for the whole program;
/// what it does is said by its own settings or, above these, by the topmost <see cref="Volume"/>.
/// </summary>
public sealed class PostProcessOnePass
{
    private static PostProcessOnePass? instance;
    private static OnePassSettings? prevSettings;
    private readonly PostProcessorPass renderPass = new();
    private OnePassSettings? runtimeSettings;

    public PostProcessOnePass(OnePassSettings? settings = null, int order = int.MaxValue)
    {
        instance = this;
        this.settings = settings;
        runtimeSettings = prevSettings;
        prevSettings = null;
        renderPass.Settings = Settings;
        Order = order;
        Camera.Pass = new(Finish, order);
    }

    public static bool Exists => instance is not null;

    /// <summary>
    /// What is in force. Set before anything could use it, it waits; none goes back to the own settings.
    /// </summary>
    public static OnePassSettings? Settings
    {
        get => instance?.runtimeSettings ?? instance?.settings;
        set
        {
            prevSettings = instance is null ? value : null;
            if (instance is null) return;
            instance.runtimeSettings = value;
            instance.renderPass.Settings = value ?? instance.settings;
        }
    }

    public OnePassSettings? settings { get; set; }
    public bool Enabled { get; set; } = true;

    /// <summary>
    /// What has this sorting order or a higher one keeps its own colours. Normally everything is finished.
    /// </summary>
    public int Order { get; }

    /// <summary>Takes changed values of the bloom.</summary>
    public static void UpdateBloomSettings() => instance?.renderPass.UpdateBloomMaterial();

    internal static void Reset()
    {
        instance = null;
        prevSettings = null;
        OnePassSettings.Reset();
    }

    private void Finish(Camera camera)
    {
        // Cameras that show no layer only lay a colour down, which others draw over.
        if (!Enabled || camera.CullingMask == 0 || Settings is not { } inForce) return;
        renderPass.Settings = inForce;
        renderPass.Execute(camera.Target ?? Graphics.Target);
    }
}
