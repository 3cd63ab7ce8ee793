/*
 * Leads the player through the guide missions with two numbers of the user document: 미션진행 is the
 * current step and 미션확인 the step last confirmed. MissionProgress, or AccountMission for steps
 * tagged 계정, confirms the current step; MissionComplete then pays it and moves on. MissionChecker
 * stands apart and corrects 미션진행 once.
 */
namespace Brix.Server;

/// <summary>The guide: one mission after the other, confirmed first and then paid.</summary>
internal static class GuideMissionRules
{
    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("AccountMission", AccountMission),
        ("MissionChecker", MissionChecker),
        ("MissionProgress", MissionProgress),
        ("MissionComplete", MissionComplete),
    ];

    private static object? AccountMission(ISocket socket)
    {
        long step = socket.User.Long("미션진행", 0);
        Hack.Check(
            socket.Table("Missions").Dictionary(BlackboardNet.Decimal(step)).String("Tag", "") == "계정", "계정미션이 아닙니다!!");
        socket.User.Set("미션확인", step);
        return null;
    }

    /// <summary>Once per account: brings guides that ran far ahead of the open stage back to it.</summary>
    private static object? MissionChecker(ISocket socket)
    {
        const int chapterStages = 50, firstStage = 850, stagesPerRound = 5,
            missionsPerRound = 3, ahead = 344, back = 341;
        DictionaryTracer user = socket.User;
        Hack.Check(!user.Bool("MC", false), "이미 미션 수정이 완료되었습니다.");
        if (socket.Packet<bool>())
        {
            string open = user.Dictionary("스테이지", true).String("오픈", "")!;
            // Whole rounds only, because the division comes before the multiplication: field 13 of
            // chapter index 20 gives 13 + 1000 - 850 = 163, so 32 rounds and 96 missions. A step
            // above 96 + 344 = 440 then goes back to 437.
            long reached =
                (BlackboardNet.FieldIndex(open) + BlackboardNet.ChapterIndex(open) * chapterStages - firstStage)
                    / stagesPerRound * missionsPerRound;
            if (user.Long("미션진행", 0) > reached + ahead) user.Set("미션진행", reached + back);
        }
        // Set even when the request says false, so either answer uses up the one correction.
        user.Set("MC", true);
        return null;
    }

    private static object? MissionProgress(ISocket socket)
    {
        int step = Mission(socket, out DictionaryObject mission);
        // A 계정 tag passes by itself. Otherwise the mission needs a condition, and only one whose
        // first key is "User" has to be true here; a mission with neither is refused.
        bool passes = mission.String("Tag", "") == "계정" ||
            mission.TryGetValue("조건", out object? value) && value is DataCondition condition
                && (condition.DesData.Keys is not ["User", ..] || condition.True);
        Hack.Check(passes, NotMet(step));
        socket.User.Set("미션확인", (long)step);
        return null;
    }

    private static object? MissionComplete(ISocket socket)
    {
        int step = Mission(socket, out DictionaryObject mission);
        // Ties the payment to its confirmation: after step 7 is paid 미션진행 is 8 while 미션확인 stays 7,
        // so a repeated call is refused until step 8 is confirmed.
        Hack.Check(socket.User.Long("미션확인", 0) == step, NotMet(step));
        socket.User.AddGood("보석", mission.Long("보석", 0));
        socket.User.Set("미션진행", step + 1L);
        return (long)step;
    }

    private static int Mission(ISocket socket, out DictionaryObject mission)
    {
        int step = socket.User.Int("미션진행", 0);
        mission = BlackboardNet.GetMission(
            socket.Table("Missions"), step, socket.Table("Manager").Dictionary("미션반복"), socket.Table("Chapters"));
        return step;
    }

    private static string NotMet(int step) => $"{BlackboardNet.Decimal(step)} 번째 미션 조건 미충족!!";
}
