namespace Brix.Match3;

/// <summary>Shows the best move after a while of rest, and asks for a shuffle when there is none.</summary>
public static class PlayTips
{
    public static int from { get; private set; } = -1;
    public static int to { get; private set; } = -1;

    public static void Initialize() { }
    public static void Release() { }
    public static void BuildTip() { }
    public static void MakeTip() { }
    public static void ReMakeTip() { }

    internal static void Reset() => (from, to) = (-1, -1);
}
