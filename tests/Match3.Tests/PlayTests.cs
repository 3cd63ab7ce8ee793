/*
 * Lets a simulated player loose on whole boards and compares the runs by hash. Use sets up the
 * tiles, then Play runs a board for each seed and adds up the hashes. The sum has to be the same
 * for another order of seeds, under other cultures, in a fresh process and from a recording played
 * back. The last test shares one tally among many short games and asks what was not seen.
 */
using System.Diagnostics;
using System.Globalization;
using Brix;
using Brix.Match3;
using Boards;
using Record = Brix.Match3.Record;

namespace Match3.Tests;

/// <summary>
/// Boards with a player on them, as the long runs of <see cref="Program"/> play them, but for seconds only.
/// </summary>
public class PlayTests : BoardTest
{
    private const int Seeds = 16, Frames = 600;

    private static void Use(bool own)
    {
        Manager.Reset();
        (own ? OwnBoard.Make() : AllTiles.Make()).Initialize();
    }

    /// <summary>
    /// The sum wraps round on overflow and doesn't depend on the order of the seeds, so a reversed
    /// run has to give the same value. Each run is disposed before the next board is made.
    /// </summary>
    private static ulong Play(bool own, IEnumerable<int> seeds)
    {
        ulong hash = 0;
        foreach (int seed in seeds)
        {
            using BoardRun run = own ? BoardRun.Own(seed) : BoardRun.Test(seed);
            hash += run.Play(Frames).Hash;
        }
        return hash;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_seed_gives_one_board_whatever_ran_before_and_wherever(bool own)
    {
        Use(own);
        ulong hash = Play(own, Enumerable.Range(0, Seeds));
        CultureInfo culture = CultureInfo.CurrentCulture;
        foreach (string name in (string[])["tr-TR", "ko-KR"])
        {
            // A culture changes how numbers are written and letters are cased; none of that may
            // reach the board.
            CultureInfo.CurrentCulture = new(name);
            Assert.Equal(hash, Play(own, Enumerable.Range(0, Seeds).Reverse()));
        }
        CultureInfo.CurrentCulture = culture;

        using Process fresh = Process.Start(new ProcessStartInfo("dotnet",
            [typeof(Program).Assembly.Location, own ? "own" : "test", "0", $"{Seeds}", $"{Frames}"])
        {
            RedirectStandardOutput = true,
        })!;
        // ReadToEnd waits until the other process closes its output. The text has to match the
        // last line that Program prints.
        Assert.Contains($"hash {hash:x16}", fresh.StandardOutput.ReadToEnd());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_recording_gives_every_frame_again(bool own)
    {
        JsonExtention.Initialize();
        Use(own);
        for (int seed = 0; seed < Seeds; seed++)
        {
            ulong played = Play(own, [seed]);
            Assert.NotEmpty(Record.Records);
            // The records go through JSON text and back, so a value lost in writing would show as
            // another hash.
            Record.Playback(Record.Setting, (DictionaryObject)Json.ToJsonObject(Json.Serialize(Record.Records))!);
            Assert.Equal(played, Play(own, [seed]));
            Assert.False(Record.Play);
        }
    }

    [Fact]
    public void Short_games_show_everything()
    {
        Use(own: false);
        var tally = new Tally();
        for (int seed = 0; seed < 100; seed++)
        {
            using BoardRun run = BoardRun.Test(seed, tally);
            run.Play(1800);
        }
        TakeLog(); // shuffles that leave a match say so
        Assert.Empty(tally.Missing(1));
    }
}
