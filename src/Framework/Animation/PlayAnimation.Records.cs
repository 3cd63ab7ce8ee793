using Engine;

namespace Brix;

public partial class PlayAnimation
{
    /// <summary>A clip that has a layer of its own: higher ones lie over lower ones.</summary>
    public readonly record struct AnimationLayer(string? clip, int layer, float weight);

    public readonly record struct FinishEvent(string clip, SceneEvent onFinish);

    /// <summary>One clip of the player, with what was set for it.</summary>
    public readonly record struct AnimationInfo(
        string name, MotionState? state, AnimationLayer layer, Action? onFinish);
}
