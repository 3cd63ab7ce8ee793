namespace Brix;

/// <summary>What the player's document says of the buffs that adverts give, the speed-up among them.</summary>
internal static class AdvertBuffs
{
    /// <summary>Every grant, and the removal of adverts, which comes by letter in the middle of the game.</summary>
    public static IReadOnlyList<string> Changes { get; } = ["User/버프", "User/기록/마스크"];

    public static long End(string buff) => Player.User.Dictionary("버프").Long(buff);

    /// <summary>Seconds; 0 or less for a buff that is over.</summary>
    public static long Left(string buff) => End(buff) - Web.Timer.Epoch;
}
