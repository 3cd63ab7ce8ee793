using Engine;

namespace Brix;

// One watch for each layer tells when its clip has finished: at the end, or where a repeating one begins anew.
public partial class PlayAnimation
{
    private Routine?[] layerOnFinishs = [];

    private void Watch(in AnimationInfo info)
    {
        int slot = info.layer.layer;
        Stop(layerOnFinishs[slot]);
        layerOnFinishs[slot] = null;
        if (info.onFinish is { } finish) layerOnFinishs[slot] = Run(WaitForEnd(info.state!, slot, finish));
    }

    private IEnumerator<Wait?> WaitForEnd(MotionState state, int slot, Action onFinish)
    {
        Wait wait = update == TimeMode.Current && Animation.InSteps ? Wait.Step : Wait.EndOfFrame;
        do yield return wait;
        while (state.NormalizedTime == 0 && Animation.IsPlaying);

        for (float before = 0, now = state.NormalizedTime;
            Animation.IsPlaying && before <= now && now < 1;
            now = state.NormalizedTime)
        {
            before = now;
            yield return wait;
        }
        layerOnFinishs[slot] = null;
        onFinish();
    }
}
