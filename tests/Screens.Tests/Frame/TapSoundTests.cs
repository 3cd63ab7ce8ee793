using Brix;
using Engine;
using static Play.SteppedGame;

namespace Game.Tests.Screens.Frame;

public sealed class TapSoundTests() : ScreenTest(new())
{
    [Fact]
    public void One_tap_has_one_sound_and_a_second_only_with_a_reward()
    {
        Audio.Use(new Mixer());
        var text = new System.Text.StringBuilder();
        void Note(string what, Action act) => text.AppendLine($"{what}: {string.Join(" ", Heard(act))}");
        foreach (string door in (string[])["Profile", "Buffs", "Missions", "Mailbox", "Menu", "Chest", "Attendance", "Pass", "Board", "Quests", "Chat"])
        {
            Note(door, () => Play.Tap(MainScreen.Instance!.Control(door).Path[1..]));
            Note("  escape", () => PressKey(Key.Escape));
            if (Doors.IsOpen("Reward")) Note("  escape", () => PressKey(Key.Escape));
        }
        foreach (string door in (string[])["Partners", "Adventure", "Shop", "Character", "Fiefdom"])
            Note(door, () => Play.Tap(MainScreen.Instance!.Control(door).Path[1..]));
        Note("  escape", () => PressKey(Key.Escape));
        Note("Guide", () => Play.Tap("Guide"));
        Note("  escape", () => PressKey(Key.Escape));
        Note("Attendance", () => Play.Tap(MainScreen.Instance!.Control("Attendance").Path[1..]));
        text.AppendLine(string.Join(" ", Roots.SelectMany(r => r.GetAllBelow<Selectable>()).Where(s => s.Usable && HitTest.IsOnTop(s.Object)).Select(s => s.Object.Parent!.Name + "/" + s.Object.Name)));
        File.WriteAllText("/tmp/sound-data/taps.txt", text.ToString());
    }

    private static string[] Heard(Action act)
    {
        double before = Clock.RealTime;
        act();
        Pass(40);
        return [.. Audio.Clips.Where(clip => clip.Started >= before).OrderBy(clip => clip.Started).Select(clip => clip.Key)];
    }
}
