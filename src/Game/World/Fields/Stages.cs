using System.Globalization;
using Brix.Server;

namespace Brix;

/// <summary>
/// The road of stages and how far the player has come on it. Ids are texts, whose order is that of the road.
/// </summary>
internal static class Stages
{
    public const string First = "00000000";

    /// <summary>Where a listener hears that <see cref="Open"/> has changed.</summary>
    public static readonly string[] OpenPath = ["User", "스테이지", "오픈"];

    /// <summary>The stage that is played; a newer version may have left one that doesn't exist here.</summary>
    public static string Current => UpToLast(Player.StageID);

    /// <summary>
    /// The furthest that the player has opened. After the last stage it names one that doesn't exist.
    /// </summary>
    public static string Open => Player.LastStageID;

    public static string Last => Data.String("Manager/마지막 스테이지", "");

    /// <summary>The furthest that can be entered.</summary>
    public static string Furthest => UpToLast(Open);

    /// <summary>The same for any player, by what his document or his place in a ranking says.</summary>
    public static int FurthestOf(string? open) =>
        Math.Min(BlackboardNet.HexToID(open, 0), BlackboardNet.HexToID(Last, 0));

    public static string After(string stage) => UpToLast(Step(stage, next: true));

    public static string Before(string stage) => Step(stage, next: false);

    /// <summary>The row of a chapter in the table of a kind of field.</summary>
    public static DictionaryReader Chapter(BlackboardNet.Map map, int chapter) =>
        FieldTable.GetMapTable(map).Dictionary(chapter.ToString(CultureInfo.InvariantCulture), false);

    /// <summary>Whether a stage lies at or behind the first that gives chests their experience.</summary>
    public static bool HasChests(string? stage) =>
        string.CompareOrdinal(stage, Tables.Of("SideGames").Dictionary("보물상자").String("스테이지", "")) >= 0;

    /// <summary>The player's chance of a chest for clearing a stage, as the rules reckon it.</summary>
    public static double ChestChance(string? stage, out long experience) => BlackboardNet.StageChestRoleAndExp(
        BlackboardNet.HexToID(Open, 0), BlackboardNet.HexToID(stage, 0), Player.User,
        Tables.Of("Player"), Tables.Of("Manager"), Tables.Of("SideGames"), Tables.Of("Chapters"), out experience);

    /// <summary>Partner experience for clearing a field, with the hero's charm.</summary>
    public static long PartnerExp(DictionaryReader field) => SocketExtention.Round(
        SocketExtention.MulPartnerExp(Player.User, Tables.Of("Player"))
        * SocketExtention.CaclPartnerExp(Q5.Partner.Table, field));

    private static string UpToLast(string stage) => string.CompareOrdinal(stage, Last) >= 0 ? Last : stage;

    private static string Step(string stage, bool next) => BlackboardNet.IDToHex(BlackboardNet.AddStageIndex(
        Data.Root.Dictionary("Manager", false),
        BlackboardNet.HexToID(stage, 0),
        next,
        FieldTable.GetMapTable(BlackboardNet.Map.Stage)));
}
