using Brix.Kit;
using Engine;

namespace Brix;

/// <summary>Hangs the alarm below the stage chip, with a watcher for every quest, dungeon and building.</summary>
internal sealed class AlarmFixture : Fixture
{
    /// <summary>Their doors are called like the tables.</summary>
    private static readonly (AlramPopup.Type, string)[] tables =
        [(AlramPopup.Type.퀘스트, "Quests"), (AlramPopup.Type.던전, "Dungeons")];

    public override void Install(MainScreen main)
    {
        SceneObject banner = Widgets.AlarmBanner().Get(out AlramPopup alarm);
        Dictionary<Action, string> doors = [];
        // A watcher stops at the first row that is open, so each row has its own.
        foreach ((AlramPopup.Type type, string table) in tables)
        {
            foreach (string row in Tables.Of(table).Keys)
            {
                alarm.alrams.Add(new(type, DataReference.Parse($"{table}/{row}")));
                Lead(alarm.alrams[^1].onAction, table);
                alarm.alrams[^1].onAction.Bind(() => BehaviourManager.AddCoroutine(Choose(table, row)));
            }
        }
        foreach (string building in Tables.Of("Fiefdom").Keys)
        {
            alarm.progress.Add(new(DataReference.Parse($"User/영지/{building}/LV")));
            Lead(alarm.progress[^1].onAction, "Fiefdom");
        }
        alarm.IsSettled = popup =>
            popup.action is { } lead && doors.TryGetValue(lead, out string? door) && Doors.IsOpen(door);
        Doors.onOpened.Bind(opened =>
        {
            if (doors.ContainsValue(opened)) alarm.Withdraw(alarm.IsSettled);
        });
        banner.Under(main.Alarm);

        void Lead(SceneEvent onAction, string door)
        {
            doors.Add(onAction.Raise, door);
            onAction.Bind(() => Doors.Open(door));
        }
    }

    /// <summary>A page that opens for the first time chooses a row by itself, so this comes after.</summary>
    private static IEnumerator<Wait?> Choose(string door, string row)
    {
        yield return null;
        if (Doors.IsOpen(door) && Doors.Lead(door, row) is Toggle choice) choice.IsOn = true;
    }
}
