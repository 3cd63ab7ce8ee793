namespace Brix.Match3;

/// <summary>The spreading layer: cells that are covered, and the cover that matches and boosters carry on.</summary>
public sealed class Breeding
{
    public static bool Exists => false;

    public static void Breed(Tile tile, int fieldIndex) { }
    public static void Initalize(Tile tile) { }
    public static void TryBreed(int index) { }
    public static void TryBreeds(int[] indexs) { }
    public static bool OnActive(Vector2Int position) => false;
    public static bool OnActive(int index) => false;
}
