namespace Brix;

/// <summary>The player and his hero.</summary>
public sealed partial class Player
{
    /// <summary>The player's document. It is changed by rules only.</summary>
    public static DictionaryReader User => Data.Root.Dictionary("User", false);
}
