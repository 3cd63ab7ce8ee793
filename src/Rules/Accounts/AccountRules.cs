/*
 * Handles linked accounts, coupons and two one-time rewards by changing the player's documents
 * through the socket. Both rewards are guarded by a bit in 마스크 under 기록: the rule tests the bit,
 * pays, then sets it with SetMask. A repeated tutorial call ends quietly, while a repeated
 * invitation claim is refused.
 */
namespace Brix.Server;

/// <summary>Linked accounts, coupons and the rewards for finishing the tutorial and inviting friends.</summary>
internal static class AccountRules
{
    private const int LongestID = 256;

    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("Account", Account),
        ("Coupon", socket => (int)socket.Coupon(socket.Packet<string>())),
        ("TutorialComplete", TutorialComplete),
        ("GameInivtes", GameInivtes),
    ];

    private static object? Account(ISocket socket)
    {
        ListObject request = socket.Packet<ListObject>();
        string platform = request.String(0, "")!, id = request.String(1, "")!;
        Hack.Check(platform.Length > 0 && id.Length is > 0 and <= LongestID, "계정 정보가 없습니다.");
        // The link is written only when the host accepts it, and the result is null either way.
        if (socket.Account(platform, id)) socket.User.Dictionary("계정", true).SetNamed(platform, id);
        return null;
    }

    private static object? TutorialComplete(ISocket socket)
    {
        if (socket.User.HasMask(BlackboardNet.UserMask.튜토리얼완료)) return null;
        SetMask(socket, BlackboardNet.UserMask.튜토리얼완료);
        socket.AddLetter("튜토리얼완료보상", "튜토리얼완료", "튜토리얼완료", 0, socket.Table("Manager").List("튜토리얼완료보상").ToArray());
        return null;
    }

    private static object? GameInivtes(ISocket socket)
    {
        Hack.Check(!socket.User.HasMask(BlackboardNet.UserMask.게임초대보상), "이미 게임 초대 보상 받았습니다.");
        socket.User.AddGoods(socket.Table("Manager").List("친구초대보상"));
        SetMask(socket, BlackboardNet.UserMask.게임초대보상);
        return null;
    }

    private static void SetMask(ISocket socket, BlackboardNet.UserMask flag) =>
        socket.User.Dictionary("기록", true).AddObject("마스크", (uint)flag, false);
}
