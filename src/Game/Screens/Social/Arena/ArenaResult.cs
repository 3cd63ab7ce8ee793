using Brix.Server;
using Engine;

namespace Brix.Q5;

/// <summary>The player's place of the last day or season, and what he got for it.</summary>
public sealed class ArenaResult : Component
{
    public const string Address = "Screens/ArenaResult";

    public required Label TitleTxt { get; init; }
    public required Label RankTxt { get; init; }
    public required Image Grade { get; init; }
    public required GoodsList Item { get; init; }

    /// <summary>A place as it is written; it counts from 0, and −1 is none.</summary>
    public static string PlaceText(long rank) => rank == -1 ? Words.Of("키워드/순위밖") : Words.Of("키워드/X랭킹", rank + 1);

    public void SetData(bool isday, long rank)
    {
        const BlackboardNet.RankType arena = BlackboardNet.RankType.Arena;
        TitleTxt.Text = Words.Of(isday ? "아레나/일일랭킹결과" : "아레나/지난시즌결과");
        Grade.Sprite = UserIcon.GetRankGrade((int)rank, arena);
        Grade.Object.Active = Grade.Sprite is not null;
        RankTxt.Text = PlaceText(rank);
        int grade = BlackboardNet.RankToGrade(arena, Tables.Of("Manager"), rank);
        Item.Show(Tables.Of("Arena").List(isday ? "일일보상" : "시즌보상").List(grade));
    }
}
