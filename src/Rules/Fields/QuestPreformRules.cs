/*
 * Lets a player trade waiting time for quest rewards. QuestPreformStart charges the runs and
 * writes their end time and number into the chapter's record; QuestPreformFinish checks the time,
 * has Pay hand out the rewards and clears both values, which opens the chapter for the next batch.
 * The record is the list under 퀘스트레벨 that FieldRun.Enter also uses.
 */
namespace Brix.Server;

/// <summary>Quest runs that the player sends off and collects later instead of playing them.</summary>
internal static class QuestPreformRules
{
    /// <summary>
    /// Places in a chapter's record. An End of 0 means that no runs are under way.
    /// </summary>
    private const int Highest = 1, End = 2, Runs = 3;

    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("QuestPreformStart", QuestPreformStart),
        ("QuestPreformFinish", QuestPreformFinish),
    ];

    private static object? QuestPreformStart(ISocket socket)
    {
        ListObject request = socket.Packet<ListObject>();
        long runs = request.Long(1, 0);
        (ListTracer quest, DictionaryReader row) = Quest(socket, request.Long(0, 0));
        Hack.Check(runs >= 0 && quest.Long(Highest, 0) > 0 && quest.Long(End, 0) == 0, "퀘스트 수행조건 미달");
        if (runs == 0) return null;
        socket.User.AddGood(row.String("비용", "")!, -runs);
        // The runs follow one another: 3 runs of 600 seconds end 1800 seconds from now.
        quest.Set(End, socket.Epoch + runs * socket.Table("Manager").Long("퀘스트수행시간", 0));
        quest.Set(Runs, runs);
        return null;
    }

    private static object? QuestPreformFinish(ISocket socket)
    {
        long chapter = socket.Packet<long>();
        ListTracer quest = Quest(socket, chapter).Record;
        // Without runs under way End is 0 and passes, but Runs is 0 too and nothing is paid.
        Hack.Check(socket.Epoch >= quest.Long(End, 0), "퀘스트 시간 에러!!!");
        int runs = quest.Int(Runs, 0);
        if (runs > 0)
        {
            // Highest is the open level, so the one below it is paid: 4 pays level 3. Start
            // demands more than 0, which keeps this from going below level 0.
            Pay(socket, BlackboardNet.QuestID((int)chapter, quest.Int(Highest, 0) - 1), runs);
        }
        quest.Set(End, 0L);
        quest.Set(Runs, 0L);
        return null;
    }

    private static void Pay(ISocket socket, int id, int runs)
    {
        DictionaryReader field = socket.GetField(BlackboardNet.IDToHex(id));
        DictionaryObject reward = FieldRun.QuestReward(socket, field, out int open, out int below);
        socket.FieldReward(reward, socket.Table("Manager").Double("반복보상", 0), default, runs, false);

        double chance = FieldRun.ChestChance(socket, open, below, out long experience);
        long chests = 0;
        // Each run rolls for its own chest, while the chest experience below is certain and simply
        // multiplied.
        for (int i = 0; i < runs && chance > 0; i++)
        {
            if (socket.RandomDouble() < chance) chests++;
        }
        socket.User.AddGood("보물상자", chests);
        if (experience > 0) socket.User.AddGood("보물상자_경험치", runs * experience);
        FieldRun.AddPartnerExp(socket, field, runs, false, false);
    }

    private static (ListTracer Record, DictionaryReader Row) Quest(ISocket socket, long chapter)
    {
        DictionaryReader row = socket.Table("Quests").Dictionary(BlackboardNet.Decimal(chapter));
        Hack.Check(row.IsValid, "퀘스트 수행조건 미달");
        return (socket.User.List("퀘스트레벨", true).List((int)chapter, true), row);
    }
}
