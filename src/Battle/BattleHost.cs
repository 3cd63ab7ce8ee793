using System.Numerics;

namespace Brix.IdleGame;

/// <summary>
/// All that the battle asks of the game around it, which hands these in. Without them creatures fight on in silence,
/// with every skill at their own choice.
/// </summary>
public static class BattleHost
{
    /// <summary>Lets a creature speak in bubbles, or no longer.</summary>
    public static Action<CreatureBehaviour, bool>? EnableTalk { get; set; }

    /// <summary>Shows a creature's line for an event.</summary>
    public static Action<CreatureBehaviour, string>? EventDialogue { get; set; }

    /// <summary>The planes around what the camera sees.</summary>
    public static Func<Plane[]?>? FrustumPlanes { get; set; }

    /// <summary>The point of the ground under the view.</summary>
    public static Func<Vector3>? ScreenPivot { get; set; }

    /// <summary>Whether a steered hero uses his immediate skills by himself.</summary>
    public static Func<bool>? AutoSkill { get; set; }

    /// <summary>Told who has thrown how many coins. The game charges only the player's own hero.</summary>
    public static Action<CreatureBehaviour, int>? MoneyThrow { get; set; }

    /// <summary>Hands a summoned creature to the field under a key, so that it goes with the field.</summary>
    public static Action<CreatureBehaviour, string>? AddCreature { get; set; }

    internal static void Reset()
    {
        EnableTalk = null;
        EventDialogue = null;
        FrustumPlanes = null;
        ScreenPivot = null;
        AutoSkill = null;
        MoneyThrow = null;
        AddCreature = null;
    }
}
