namespace Brix.IdleGame;

/// <summary>The numbers of the clips that every figure has.</summary>
public static class Clips
{
    public const int Idle = 0, Move = 1, Attack = 2, Cast = 3, Hurt = 4, Victory = 5, Hold = 6, Stun = 7, Death = 8;
}
