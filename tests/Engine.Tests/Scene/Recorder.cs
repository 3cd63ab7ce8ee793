namespace Engine.Tests.Scene;

/// <summary>Writes down its hooks, and runs what a test hangs on one of them.</summary>
internal sealed class Recorder : Component
{
    public List<string> Story { get; set; } = [];
    public Dictionary<string, Action<Recorder>> On { get; } = [];

    protected override void OnCreated() => Tell("created");
    protected override void OnEnabled() => Tell("enabled");
    protected override void OnStarted() => Tell("started");
    protected override void OnFrame(float delta) => Tell("frame");
    protected override void OnLateFrame(float delta) => Tell("late");
    protected override void OnStep(float step) => Tell("step");
    protected override void OnDisabled() => Tell("disabled");
    protected override void OnDestroyed() => Tell("destroyed");
    protected override void OnPause(bool paused) => Tell(paused ? "paused" : "resumed");
    protected override void OnQuit() => Tell("quit");

    private void Tell(string what)
    {
        Story.Add($"{Object.Name} {what}");
        if (On.TryGetValue(what, out Action<Recorder>? action)) action(this);
    }
}
