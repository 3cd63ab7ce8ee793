/*
 * Plays the same seeded game three times, once for each output file, with nothing, the effects or
 * the music muted. Run sets up a pass and hands it to Follow, which drives the play by a timetable
 * measured in recorded seconds; Tell then reports on the pass that has both kinds of sound. The
 * helpers act on the one running game through static state, so the passes come one after another,
 * and each disposes of its recording and its game before the next begins.
 */
using Brix;
using Brix.Match3;
using Engine;
using Game.Tests.Match3;
using static Play.SteppedGame;

namespace Game.Tests.Sound;

/// <summary>
/// Records what a player hears of the game, and once more the music and the effects by themselves, to be compared.
/// </summary>
internal sealed class SoundRun : ILongRun
{
    /// <summary>Two that he has won before, and one that he hasn't, with a boss.</summary>
    private const string Stage = "00000207", BossStage = "00000209", NewStage = "00000213";
    /// <summary>
    /// Second is a number of steps for Pass, so Pass(2 * Second) steps 120 times. MostFrequent
    /// limits how many lines Tell writes.
    /// </summary>
    private const int Second = 60, MostFrequent = 30;

    public string Name => "sound";
    public string Amount => "MINUTES";
    public string Purpose => "records fights, a farmed boss, the gem board, summons and screens as heard*.wav";

    public IReadOnlyList<string> Run(int amount, int seed, TextWriter report)
    {
        List<string> faults = [];
        foreach ((string file, bool music, bool effects) in new[]
        {
            ("heard.wav", true, true), ("heard_music.wav", true, false), ("heard_effects.wav", false, true),
        })
        {
            using var play = new GamePlay(Who.Tester, fights: true, seed: seed,
                prepare: user => user["스테이지"] = new DictionaryObject { ["현재"] = Stage, ["오픈"] = NewStage });
            // Scenes of the story would come between his taps.
            Scenario.Instance!.Enabled = false;
            // Mute is the reverse of the wanted flag and is set anew in each pass: heard_music.wav
            // has Music.Mute false and Sound.Mute true.
            Audio.Music.Mute = !music;
            Audio.Sound.Mute = !effects;
            using var recording = new Recording(file);
            Follow(play, amount * 60, recording);
            faults.AddRange(play.Troubles);
            if (music && effects) Tell(recording, report);
        }
        return faults;
    }

    /// <summary>Half of the time he watches, then he farms a boss and beats a new one, and then he is busy.</summary>
    private static void Follow(GamePlay play, int seconds, Recording recording)
    {
        // The shares are points on one clock, not lengths. Of 600 seconds the fights last until
        // 300, the farmed boss until 420, the new one until 450, the board until 510 and the
        // summons until 552.
        Until(() => recording.Seconds > seconds * .5, "fights", int.MaxValue);
        Brix.Game.Instance!.EntryField(BossStage);
        Until(() => recording.Seconds > seconds * .7, "the farmed boss", int.MaxValue);
        Brix.Game.Instance.EntryField(NewStage);
        Until(() => recording.Seconds > seconds * .75, "the new boss", int.MaxValue);

        play.Open("Board");
        while (recording.Seconds < seconds * .85) Swap();
        Leave();

        play.Set("소환석", 1000L);
        play.Tap("Summon");
        play.Tap("무기");
        // The time is looked at only between rounds, so a round may overrun its share. That
        // shortens what follows, as the later limits count from the beginning of the recording.
        while (recording.Seconds < seconds * .92)
        {
            play.Tap("Summon/1");
            Until(() => !Doors.Get<Brix.Q5.Summon>("Summon").IsRunning, "the summons");
            Pass(2 * Second);
        }
        Leave();

        while (recording.Seconds < seconds)
        {
            foreach (string sheet in (string[])["Character", "Partners", "Adventure", "Shop"]) Look(play, sheet);
            Leave();
            foreach (string popup in (string[])["Mailbox", "Missions", "Menu"])
            {
                Look(play, popup);
                Leave();
            }
        }
    }

    private static void Look(GamePlay play, string door)
    {
        play.Tap(MainScreen.Instance!.Control(door).Path[1..]);
        Pass(2 * Second);
    }

    private static void Leave()
    {
        PressKey(Key.Escape);
        Pass(Second);
    }

    private static void Swap()
    {
        // With no tip to follow, or while IsFreeze is false, only a second passes. The caller's
        // loop still moves on that way.
        if (PlayTips.to >= 0 && Blackboard.IsFreeze)
            Drag(Cell(PlayTips.from), Cell(PlayTips.to), frames: 6);
        Pass(Second);

        // Cells are numbered row by row: on a field 8 wide, index 19 is column 3 of row 2.
        static System.Numerics.Vector2 Cell(int index) => BoardPlay.At(new(index % Field.Width, index / Field.Width));
    }

    private static void Tell(Recording recording, TextWriter report)
    {
        double minutes = recording.Seconds / 60;
        report.WriteLine($"{recording.Effects.Sum(effect => effect.Times) / minutes:F0} effects a minute:");
        foreach ((SoundClip effect, int times) in recording.Effects.Take(MostFrequent))
            report.WriteLine($"  {effect,-16}{times / minutes,5:F0}, {effect.Files.Count} recordings");
        // The prefix is cut off by its length and not compared, so a name shorter than it would
        // throw.
        IEnumerable<string> music = recording.Pieces.Select(piece => piece["sound/music_".Length..]);
        report.WriteLine($"music: {string.Join(", ", music)}");
    }
}
