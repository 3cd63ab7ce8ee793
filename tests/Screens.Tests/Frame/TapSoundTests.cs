using Brix;
using Engine;
using static Play.SteppedGame;

namespace Game.Tests.Screens.Frame;

public sealed class TapSoundTests() : ScreenTest(new())
{
    [Fact]
    public void One_tap_has_one_sound_and_a_second_only_with_a_reward()
    {
        const string back = "";
        Audio.Use(new Mixer());
        foreach ((string control, string heard) in new[]
        {
            ("Menu", "popup"), (back, "press"), ("Mailbox", "mail"), (back, "press"),
            ("Board", "sheet_open"), (back, "sheet_close"),
            ("Partners", "sheet_open"), ("맵", "tab"), ("Character", "tab"), ("공격력/Up", "count_up"),
            (back, "sheet_close"),
            ("Guide", "count_up coins"),
            ("Chest", "popup coins"), ("Chest/LevelUp", "posts"), (back, "press"),
            ("Fiefdom", "tab"), ("Lots/왕궁", "sheet_open"), ("Lots/농장", "press"), ("Shop", "tab"),
            (back, "sheet_close"), ("Fiefdom", "sheet_open"), ("Lots/왕궁", "press"), ("Fiefdom", "tab"),
            ("Attendance", "popup"), ("Attendance/Collect", "reward"), (back, "press"),
        })
            Assert.Equal((control, heard), (control, Heard(control)));

        string Heard(string control)
        {
            // The guide may still be bringing in what was reached before its turn.
            if (control == "Attendance") Pass(120);
            double before = Clock.RealTime;
            if (control == back) PressKey(Key.Escape);
            else Play.Tap(control);
            Pass(40);
            return string.Join(" ", Audio.Clips.Where(clip => clip.Started >= before)
                .OrderBy(clip => clip.Started).Select(clip => clip.Key));
        }
    }
}
