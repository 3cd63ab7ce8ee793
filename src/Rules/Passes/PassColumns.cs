namespace Brix.Server;

/// <summary>The two columns that every pass has, and the masks of the rewards taken from them.</summary>
internal static class PassColumns
{
    public const int Free = 0;

    public static readonly string[] Names = ["일반패스", "골든패스"];

    /// <summary>The column of a request; any other name would read and write elsewhere in the document.</summary>
    public static int Parse(string name)
    {
        int column = Array.IndexOf(Names, name);
        Hack.Check(column >= 0, name + " 없는 패스입니다.");
        return column;
    }

    /// <summary>Takes a reward and pays it; false when it was taken before.</summary>
    public static bool Take(DictionaryTracer user, int column, string pass, int mask, int position, ListReader rewards)
    {
        ListTracer masks = user.Dictionary(Names[column], true).List(pass, true);
        uint taken = masks.UInt(mask, 0), bit = 1u << (position & 31);
        if ((taken & bit) != 0) return false;
        masks.Set(mask, taken | bit);
        user.AddGoods(rewards.List(column));
        return true;
    }

    public static string Refused(int column, long first, long second) =>
        $"{Names[column]}/{BlackboardNet.Decimal(first)}/{BlackboardNet.Decimal(second)} 패스 보상 중복";
}
