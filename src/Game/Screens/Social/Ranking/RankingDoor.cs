/*
 * Builds the popup of the stage ranking; the board puts its Rankers component on the popup itself,
 * and pressing a row opens that player's profile.
 */
using Brix.Kit;
using Brix.UI;
using Engine;
using static Brix.Kit.Parts;
using RankType = Brix.Server.BlackboardNet.RankType;

namespace Brix;

/// <summary>The players who have come furthest.</summary>
internal sealed class RankingDoor() : Door("Ranking", DoorKind.Popup)
{
    private const float Height = 1340, PodiumHeight = 420;

    public override SceneObject Build()
    {
        SceneObject popup = Popup(Words.Of("화면/메뉴/랭킹"));
        return popup.Holding(
            RankingParts.Board(popup, RankType.Normal, PodiumHeight, RankingParts.ShowProfile).Height(Height));
    }
}
