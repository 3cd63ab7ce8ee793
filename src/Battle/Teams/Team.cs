namespace Brix.IdleGame;

/// <summary>The sides of a battle. Monsters stand outside, the hero's side is A.</summary>
public enum Team
{
    None = 0,
    Outside = 1,
    A = 2,
    B = 3,
    C = 4,
    D = 5,

    /// <summary>On no side, but still listed.</summary>
    Untouched = 6,
}
