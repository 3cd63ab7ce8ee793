using Engine;

namespace Brix;

/// <summary>
/// An object that shows something before it is really released, a fade for example: what is bound to
/// <see cref="onPostRelease"/> must end with <see cref="ReleaseImmediately"/>.
/// </summary>
public class BrixObjectDelay : BrixObject
{
    public SceneEvent onPostRelease { get; } = new();

    public override void Release()
    {
        if (BehaviourManager.ApplicationQuit || !Alive || (flag & Flag.Released) != 0) return;
        if (!Initialized && !Object.Active) return;
        flag |= Flag.Released;
        onPostRelease.Raise();
    }

    public void ReleaseImmediately()
    {
        flag &= ~Flag.Released;
        base.Release();
    }

    private protected override void ReleaseNow() => ReleaseImmediately();
}
