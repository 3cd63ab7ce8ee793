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
        // A watcher stops at the first row that is open, so each row has its own.
        foreach ((AlramPopup.Type type, string table) in tables)
        {
            foreach (string row in Tables.Of(table).Keys)
            {
                alarm.alrams.Add(new(type, DataReference.Parse($"{table}/{row}")));
                Lead(alarm.alrams[^1].onAction, table);
            }
        }
        foreach (string building in Tables.Of("Fiefdom").Keys)
        {
            alarm.progress.Add(new(DataReference.Parse($"User/영지/{building}/LV")));
            Lead(alarm.progress[^1].onAction, "Fiefdom");
        }
        banner.Under(main.Alarm);

        // Who finds the door by himself needs the news no more.
        void Lead(SceneEvent onAction, string door)
        {
            Action lead = onAction.Raise;
            onAction.Bind(() => Doors.Open(door));
            Doors.onOpened.Bind(opened =>
            {
                if (opened == door) alarm.Withdraw(popup => popup.action == lead);
            });
        }
    }
}
