using Engine;

namespace Brix;

/// <summary>
/// Keeps the screen awake for whoever only watches. A phone's window has flags to adjust as well; a desktop's hasn't.
/// </summary>
public sealed class AdjustWindowFlags : Component
{
    protected override void OnStarted() => Screen.NeverSleep = true;
}
