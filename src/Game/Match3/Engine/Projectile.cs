namespace Brix.Match3;

/// <summary>Something that boosters let fly. While one lives, the board is not at peace.</summary>
public abstract class Projectile
{
    public int id { get; protected set; }

    public static int Count => 0;

    public static void Clear() { }

    internal static void Reset() { }
}
