/*
 * Trades goods at fiefdom buildings, with offers that depend on the building's grade. Training
 * takes two requests: FiefdomTraining pays and stores an end time, and FiefdomTrainingFinish gives
 * the reward once it has passed. FiefdomBlacksmithStore pays and delivers in one request and
 * serves whichever store the request names. Prices and rewards are pairs of good and amount,
 * handled by CanPay and Add.
 */
using System.Globalization;

namespace Brix.Server;

/// <summary>Buildings that give goods for goods: the training ground after a while, the stores at once.</summary>
internal static class TradeRules
{
    private const string End = "훈련완료", Trainings = "훈련횟수", Bought = "구입횟수";

    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("FiefdomTraining", FiefdomTraining),
        ("FiefdomTrainingFinish", FiefdomTrainingFinish),
        ("FiefdomBlacksmithStore", FiefdomBlacksmithStore),
    ];

    private static object? FiefdomTraining(ISocket socket)
    {
        DictionaryTracer ground = Ground(socket, out DictionaryReader training);
        long count = ground.Long(Trainings, 0);
        // RechargeRules sets this count back to 0 on a new local day, so the table's number is a
        // daily limit.
        Hack.Check(count < training.Long(Trainings, 0), "훈련소 0횟수");
        Hack.Check(CanPay(socket.User, training.List("비용")), "훈련소 비용 부족");
        Hack.Check(ground.Long(End, 0) == 0, "훈련 시간이 남아있는 버그");
        ground.Set(End, socket.Epoch + training.Long("훈련시간", 0));
        ground.Set(Trainings, count + 1);
        Add(socket.User, training.List("비용"), -1);
        return null;
    }

    private static object? FiefdomTrainingFinish(ISocket socket)
    {
        DictionaryTracer ground = Ground(socket, out DictionaryReader training);
        Hack.Check(ground.Long(End, 0) is > 0 and var end && end <= socket.Epoch, "훈련 시간이 남아있는 버그");
        // The reward is read at the grade of this moment, so a grade gained during the training
        // already counts.
        Add(socket.User, training.List("보상"), 1);
        // An end of 0 frees the ground for the next training and bars a second reward.
        ground.Set(End, 0L);
        return null;
    }

    private static object? FiefdomBlacksmithStore(ISocket socket)
    {
        ListObject request = socket.Packet<ListObject>();
        var store = new Building(socket, request.String(1, "")!);
        ListReader offers = store.Row.List("기능").List(store.Grade);
        // NumberStyles.None takes digits only, so "-1", "+1" and an empty text all fail and the
        // position cannot be negative. The upper bound is tested only after parsing succeeded.
        bool known = int.TryParse(
            request.String(0, ""), NumberStyles.None, CultureInfo.InvariantCulture, out int position)
            && position < offers.Count;
        Hack.Check(known, "없는 상품입니다.");
        DictionaryReader offer = offers.Dictionary(position);
        ListReader cost = offer.List("비용"), goods = offer.List("구입");
        Hack.Check(CanPay(socket.User, cost), cost.String(0, "") + " 재화 부족");
        ListTracer bought = store.Record.List(Bought, true);
        // Purchases are counted by the offer's position, and a position without an entry counts as
        // 0.
        long count = bought.Long(position, 0);
        Hack.Check(count < offer.Long(Bought, 0), "잡화점 횟수 초과");
        bought.Set(position, count + 1);
        Add(socket.User, cost, -1);
        // These two goods are kept with the board under 매치3, the others directly on the user.
        Add(goods.String(0, "") is "드릴" or "폭탄" ? socket.User.Dictionary("매치3", true) : socket.User, goods, 1);
        return null;
    }

    /// <summary>
    /// Hands out the player's record of the training ground together with the table's terms for its
    /// present grade.
    /// </summary>
    private static DictionaryTracer Ground(ISocket socket, out DictionaryReader training)
    {
        var ground = new Building(socket, "훈련소");
        training = ground.Row.List("기능").Dictionary(ground.Grade);
        return ground.Record;
    }

    private static bool CanPay(DictionaryTracer user, ListReader price) =>
        user.Long(price.String(0, "")!, 0) >= price.Long(1, 0);

    /// <summary>
    /// The sign makes one pair serve as price or gain: an amount of 200 with −1 takes 200 away.
    /// </summary>
    private static void Add(DictionaryTracer node, ListReader good, int sign)
    {
        string name = good.String(0, "")!;
        node.Set(name, node.Long(name, 0) + sign * good.Long(1, 0));
    }
}
