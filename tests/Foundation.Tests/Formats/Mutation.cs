/*
 * Feeds randomly damaged samples to a reader and limits both how it may fail and how much it may
 * allocate. The two Damage methods supply the changes for text and for bytes; Run does the rest.
 * It first reads the samples undamaged, then takes them in turn, damages a copy and measures the
 * read. The random generator is seeded with the number of rounds, so a failing round comes back
 * when the same number is run again.
 */
using System.Text;

namespace Brix.Tests;

/// <summary>
/// Damages good data at random, always in the same way, and expects each reader to read it or to say what is wrong,
/// with no more memory than the data's size allows. MUTATIONS sets the number of rounds for a longer run.
/// </summary>
internal static class Mutation
{
    /// <summary>
    /// A MUTATIONS value that is missing or no number gives 20,000 rounds.
    /// </summary>
    private static readonly int rounds = int.TryParse(Environment.GetEnvironmentVariable("MUTATIONS"), out int n)
        ? n
        : 20_000;

    /// <summary>
    /// Failing text is shown as four-digit hexadecimal code units, since damage can leave control
    /// characters or half a surrogate pair that would not print.
    /// </summary>
    public static void Damage(string[] good, string joints, Action<string> read) =>
        Run(good, text => text.Length, text => string.Join(' ', text.Select(c => ((int)c).ToString("X4"))), read,
            (random, text) =>
            {
                var damaged = new StringBuilder(text);
                for (int times = random.Next(1, 6); times > 0 && damaged.Length > 0; times--)
                {
                    // The length is 0 to 11 and stays inside the text, so a removal or copy may
                    // also change nothing.
                    int at = random.Next(damaged.Length), length = random.Next(Math.Min(12, damaged.Length - at));
                    switch (random.Next(4))
                    {
                        case 0: damaged[at] = joints[random.Next(joints.Length)]; break;
                        case 1: damaged.Remove(at, length); break;
                        case 2: damaged.Insert(random.Next(damaged.Length), damaged.ToString(at, length)); break;
                        // A run of up to 299 equal characters, such as opening brackets, goes past
                        // the nesting limit, which single changes would hardly reach.
                        case 3:
                            damaged.Insert(at, joints[random.Next(joints.Length)].ToString(), random.Next(1, 300));
                            break;
                    }
                }
                return damaged.ToString();
            });

    public static void Damage(byte[][] good, Action<byte[]> read) =>
        Run(good, bytes => bytes.Length, Convert.ToHexString, read, (random, bytes) =>
        {
            // The copy keeps the sample intact for later rounds.
            List<byte> damaged = [.. bytes];
            for (int times = random.Next(1, 6); times > 0 && damaged.Count > 0; times--)
            {
                int at = random.Next(damaged.Count), length = random.Next(Math.Min(12, damaged.Count - at));
                switch (random.Next(5))
                {
                    case 0: damaged[at] = (byte)random.Next(256); break;
                    // Low values are where kind tags such as 03, 04 and 0D lie, so this hits other
                    // valid kinds more often than a random byte does.
                    case 1: damaged[at] = (byte)random.Next(24); break;
                    case 2: damaged[at] ^= (byte)(1 << random.Next(8)); break;
                    case 3: damaged.RemoveRange(at, length); break;
                    case 4: damaged.InsertRange(random.Next(damaged.Count), damaged.GetRange(at, length)); break;
                }
            }
            return [.. damaged];
        });

    private static void Run<T>(
        T[] good, Func<T, int> size, Func<T, string> show, Action<T> read, Func<Random, T, T> damage)
    {
        // Outside the try of Read, so a sample that can't be read fails the test even with a
        // DataFormatException.
        foreach (T data in good) read(data);
        // A longer run takes another road.
        var random = new Random(rounds);
        for (int round = 0; round < rounds; round++)
        {
            T damaged = damage(random, good[round % good.Length]);
            // A damaged input of 200 characters may cost up to 300,000 bytes, so a false length
            // can't make a reader reserve memory for data that isn't there.
            long most = 100_000 + 1000L * size(damaged), allocated = Read(damaged, round);
            // A shared cache that happened to grow does so only once.
            if (allocated >= most) allocated = Read(damaged, round);
            Assert.True(allocated < most, $"Round {round} took {allocated} bytes:\n{show(damaged)}");
        }

        long Read(T damaged, int round)
        {
            // Counts this thread alone, which keeps tests running beside it out of the figure;
            // work a reader gave to other threads would be missed.
            long before = GC.GetAllocatedBytesForCurrentThread();
            try
            {
                read(damaged);
            }
            catch (DataFormatException)
            {
                // What a reader is expected to say.
            }
            catch (Exception e)
            {
                Assert.Fail($"Round {round} ended in {e.GetType().Name}: {e.Message}\n{show(damaged)}");
            }
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }
}
