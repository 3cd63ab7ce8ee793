/*
 * Raises a building in two requests. FiefdomUpgrade checks and pays, then stores the time at which
 * the work ends under 소요시간; FiefdomLevelUp adds the level once that time has passed. The stored
 * time is the state they share, with 0 for an idle building. FiefdomResearch is accepted but does
 * nothing.
 */
namespace Brix.Server;

/// <summary>Raising a building by a level: paid at once, done after a while, then confirmed.</summary>
internal static class BuildingRules
{
    private const string End = "소요시간";

    public static IEnumerable<(string Name, Rule Rule)> All =>
    [
        ("FiefdomUpgrade", FiefdomUpgrade),
        ("FiefdomLevelUp", FiefdomLevelUp),
        ("FiefdomResearch", _ => null),
    ];

    private static object? FiefdomUpgrade(ISocket socket)
    {
        string name = socket.Packet<string>();
        var building = new Building(socket, name);
        int level = building.Level;
        string refused = $"영지 {name} 업그레이드 실패";
        Hack.Check(building.Row.IsValid && building.Record.Long(End, 0) == 0, refused);
        // The number of durations is the highest level. A missing list makes the comparison false,
        // so it is refused too.
        Hack.Check(level < building.Row.IList(End, null)?.Count, name + " 레벨 초과");
        DictionaryReader conditions = building.Row.Dictionary("조건");
        foreach (int step in (int[])[level, building.Grade])
        {
            Hack.Check(
                BlackboardNet.Conditions(conditions.List(BlackboardNet.Decimal(step))), $"영지 조건 달성 실패 {name} 업그레이드 실패");
        }
        foreach (string good in building.Row.Dictionary("건설비용").Keys)
        {
            // A cost list too short for this level throws in Building.At instead of counting as
            // free.
            long cost = Building.At(building.Row.Dictionary("건설비용").IList(good, null), level, good),
                held = socket.User.Long(good, 0);
            Hack.Check(held >= cost, refused);
            if (cost > 0) socket.User.Set(good, held - cost);
        }
        building.Record.Set(End, socket.Epoch + Building.At(building.Row.IList(End, null), level, End));
        return null;
    }

    private static object? FiefdomLevelUp(ISocket socket)
    {
        string name = socket.Packet<string>();
        var building = new Building(socket, name);
        // Also refuses a building with no work started, since an end of 0 is never due.
        Hack.Check(building.IsDue(End, socket.Epoch), $"영지 {name} 레벨업 실패");
        Hack.Check(building.Level <= building.Row.IList(End, null)?.Count, name + " 레벨 초과");
        building.Record.Set("LV", building.Level + 1L);
        // Back to 0, which lets the next upgrade start and keeps this one from being confirmed
        // twice.
        building.Record.Set(End, 0L);
        return null;
    }
}
