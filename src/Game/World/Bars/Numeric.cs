using System.Numerics;
using Engine;
using Change = Brix.IdleGame.Blackboard.Interaction;

namespace Brix;

/// <summary>Turns the change of life by the latest hit into the text of a number.</summary>
public sealed class Numeric : Component
{
    /// <summary>Takes the losses for which the chance of that name came true.</summary>
    public sealed record Role(string key)
    {
        public SceneEvent<string> onText { get; } = new();
    }

    public List<Role> roles { get; } = [];

    /// <summary>Raised with a loss, minus sign and all, or with an empty text when life stayed as it was.</summary>
    public SceneEvent<string> onText { get; } = new();

    /// <summary>Raised with a gain.</summary>
    public SceneEvent<string> onPlusText { get; } = new();

    /// <summary>A hit that has not touched life shows nothing.</summary>
    public void Show()
    {
        Transform.Rotation = Quaternion.Identity;
        if (!Change.Last.TryGetValue(BlackboardQ5.Property.생명력, out Change change)) return;
        int sign = INumerics.CompareTo(change.chg, 0L);
        SceneEvent<string> told = sign > 0
            ? onPlusText
            : roles.Find(role => change.roles.Contains(role.key))?.onText ?? onText;
        told.Raise(sign == 0 ? "" : Numbers.Short(change.chg));
    }
}
