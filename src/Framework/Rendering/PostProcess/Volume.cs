namespace Brix;

/// <summary>Puts its settings for finished pictures in force while it is the topmost of its kind.</summary>
public class Volume : OrderEvent
{
    /// <summary>Shared with all who use them.</summary>
    public OnePassSettings settings { get; set; } = new();

    public float BloomSoftThreshold
    {
        get => settings.BloomSoftThreshold;
        set
        {
            settings.BloomSoftThreshold = value;
            PostProcessOnePass.UpdateBloomSettings();
        }
    }

    public float BloomIntensity
    {
        get => settings.BloomIntensity;
        set
        {
            settings.BloomIntensity = value;
            PostProcessOnePass.UpdateBloomSettings();
        }
    }

    public float VignettePower
    {
        get => settings.VignettePower;
        set => settings.VignettePower = value;
    }

    public void Apply() => PostProcessOnePass.Settings = settings;
    public void Clear() => PostProcessOnePass.Settings = null;

    public override void OnTopOrder()
    {
        base.OnTopOrder();
        Apply();
    }

    public override void OnReleaseOrder()
    {
        base.OnReleaseOrder();
        Clear();
    }
}
