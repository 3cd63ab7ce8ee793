/*
 * Holds the parameter values and per-number settings that PlayAnimator works with. OnCreated there
 * calls Bind on each Paramater, which must come before ApplyParameter, as Apply is null until
 * then.
 */
using System.Globalization;
using Engine;

namespace Brix;

public partial class PlayAnimator
{
    /// <summary>A value for one of the animator's parameters, by its place among them.</summary>
    public sealed class Paramater(int parameter, string value = "")
    {
        public Action? Apply { get; private set; }

        internal void Bind(Animator animator)
        {
            AnimatorParameter target = animator.Parameters[parameter];
            // The text is read once, here, so a malformed int or bool throws at binding and not at
            // Apply. "true" becomes 1; the remaining kinds ignore the text and get 1.
            float number = target.Kind switch
            {
                ParameterKind.Float => value.ToFloat(),
                ParameterKind.Int => int.Parse(value, CultureInfo.InvariantCulture),
                ParameterKind.Bool => bool.Parse(value) ? 1 : 0,
                _ => 1,
            };
            Apply = () => target.Value = number;
        }
    }

    public sealed class Item
    {
        public SceneEvent onPlay { get; } = new();
        public float speed { get; internal set; } = 1;
    }
}
