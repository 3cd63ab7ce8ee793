namespace Brix.Match3;

public static partial class Colors
{
    /// <summary>Three cells that one swap turns into a line, if they had one colour; none when there are no such cells.</summary>
    public static int[]? Match3Space(int[] indexs, bool[] moveableField) => null;

    /// <summary>The first colour that can be painted on the cells without making a match; 0 when there is none.</summary>
    public static int EnableColors(int[] space, int[] colors) => 0;
}
