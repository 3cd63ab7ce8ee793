using Brix.IdleGame;

namespace Brix;

/// <summary>The player's own creatures, as far as they are there.</summary>
internal static class Party
{
    /// <summary>The hero, then the partners.</summary>
    public static IEnumerable<CreatureBehaviour> Members =>
        Player.Creature is { } hero ? Partners.Prepend(hero) : Partners;

    /// <summary>In the order of their slots.</summary>
    public static IEnumerable<CreatureBehaviour> Partners
    {
        get
        {
            for (int slot = 0; slot < PartnerCharacter.MaxSlot; slot++)
            {
                if (Q5.Partner.Character?.GetCreature(slot) is { } partner) yield return partner;
            }
        }
    }
}
