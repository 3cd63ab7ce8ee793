using Engine;

namespace Brix;

public sealed class AttributionScript : Component
{
    public string devkey { get; set; } = "";
    public string appAOSID { get; set; } = "";

    public void TrackEvent(string eventName, string key, string value) =>
        PlatformServices.Attribution.TrackEvent(eventName, new Dictionary<string, string> { [key] = value });

    protected override void OnStarted() => PlatformServices.Attribution.Start(devkey, appAOSID);
}
