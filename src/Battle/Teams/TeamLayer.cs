/*
 * Turns a team into an engine layer once, at construction, and derives from that number the
 * one-bit mask of its own side and the mask of the others.
 */
using Engine;

namespace Brix.IdleGame;

/// <summary>A team with its layer, and the masks by which queries find its own side and all others.</summary>
public readonly struct TeamLayer(Team team)
{
    public static readonly int DefaultLayer = Layers.Get("Default");
    public static readonly int OutsideLayer = Layers.Get("Outside");
    public static readonly int TeamALayer = Layers.Get("TeamA");
    public static readonly int TeamBLayer = Layers.Get("TeamB");
    public static readonly int TeamCLayer = Layers.Get("TeamC");
    public static readonly int TeamDLayer = Layers.Get("TeamD");

    public static readonly int AllLayerMask = Layers.Mask("Outside", "TeamA", "TeamB", "TeamC", "TeamD");

    public readonly Team team = team;

    /// <summary>
    /// None and Untouched fall to the default layer, which AllLayerMask doesn't name.
    /// </summary>
    public readonly int layer = team switch
    {
        Team.Outside => OutsideLayer,
        Team.A => TeamALayer,
        Team.B => TeamBLayer,
        Team.C => TeamCLayer,
        Team.D => TeamDLayer,
        _ => DefaultLayer,
    };

    public int layerMask => 1 << layer;
    /// <summary>
    /// On the default layer there is no bit to take away, so all five sides count as opponents.
    /// </summary>
    public int opponentLayerMask => AllLayerMask & ~layerMask;
}
