using System.Text;

namespace Brix.Tests;

/// <summary>
/// Damages good data at random, always in the same way, and expects each reader to read it or to say what is wrong,
/// with no more memory than the data's size allows. MUTATIONS sets the number of rounds for a longer run.
/// </summary>
public class MutationTests
{
    private static readonly int rounds = int.TryParse(Environment.GetEnvironmentVariable("MUTATIONS"), out int n) ? n : 20_000;

    private static readonly string[] json =
    [
        """{"a":[1,-2.5e3,true,null,"가\n\u0041"],"///c":{},"b":{"c":"$Vector2:1,2","d":"$0x:0000000F","e":"$IX:12+3"}}""",
        """["$BitToggle:AgMAAAA5","$1X:AQAAAAAAAAAAAAAAAAAAAA==","$Quaternion:0,90,0","$Color:1,1,1,1",[[[[{}]]]]]""",
    ];

    private static readonly string[] csv =
    [
        "id,hp,이름,\"x\"\na1,100,\"Bob, Jr.\",\"$[1,[2,{\"\"a\"\":null}]]\"\n///c,1\n007,1.0,TRUE,\"$0x:0F\"\n",
        "id,a\r\nx,one\\ntwo\r\ny,\"a\"\"b\"\r\n",
    ];

    private static readonly string joints = "{}[],:\"\\$/\n0123456789.eEu@#&-+ ntf가\uD800\0";

    [Theory]
    [InlineData(TextOrigin.Tables)]
    [InlineData(TextOrigin.Outside)]
    [InlineData(TextOrigin.Chat)]
    public void Json_(TextOrigin origin) => Damage(json, joints, text =>
    {
        object? read = Json.ToJsonObject(text, origin);
        if (origin != TextOrigin.Chat) return;
        string written = Json.Serialize(read);
        Assert.Equal(written, Json.Serialize(Json.ToJsonObject(written, origin)));
    });

    [Fact]
    public void Csv_() => Damage(csv, joints, text => Csv.ToCsvObject(text));

    [Fact]
    public void BinaryTree() => Damage([Tree()], bytes => Bson.Load(new BinaryReader(new MemoryStream(bytes))));

    [Fact]
    public void BinaryTable() => Damage([Table()], bytes => Bsv.Load(new BinaryReader(new MemoryStream(bytes))));

    [Fact]
    public void DataFile()
    {
        byte[] keys = "key"u8.ToArray();
        // Scrambled again after the damage, or the hash would catch nearly all of it.
        Damage([Tree(), Table()], bytes => Parser.Read(StringExtention.Encrypt(bytes, -1, keys), keys, out _));
        Damage([StringExtention.Encrypt(Tree(), -1, keys)], bytes => Parser.Read(bytes, keys, out _));
    }

    private static byte[] Tree() => Written(w => Bson.Save(w, new ListObject
    {
        Json.ToJsonObject(json[0]), Json.ToJsonObject(json[1]), new RangeFloat(1, 2), (Int256)5, new Vector3Int(1, 2, 3),
    }));

    private static byte[] Table()
    {
        var columns = new List<string>();
        DictionaryObject table = Csv.ToCsvObject(csv[0], columns)!;
        table[Bsv.Columns] = new ListObject(columns);
        return Written(w => Bsv.Save(w, table));
    }

    private static byte[] Written(Action<BinaryWriter> write)
    {
        using var stream = new MemoryStream();
        using (var writer = new BinaryWriter(stream)) write(writer);
        return stream.ToArray();
    }

    private static void Damage(string[] good, string joints, Action<string> read) =>
        Run(good, text => text.Length, text => string.Join(' ', text.Select(c => ((int)c).ToString("X4"))), read, (random, text) =>
        {
            var damaged = new StringBuilder(text);
            for (int times = random.Next(1, 6); times > 0 && damaged.Length > 0; times--)
            {
                int at = random.Next(damaged.Length), length = random.Next(Math.Min(12, damaged.Length - at));
                switch (random.Next(4))
                {
                    case 0: damaged[at] = joints[random.Next(joints.Length)]; break;
                    case 1: damaged.Remove(at, length); break;
                    case 2: damaged.Insert(random.Next(damaged.Length), damaged.ToString(at, length)); break;
                    case 3: damaged.Insert(at, joints[random.Next(joints.Length)].ToString(), random.Next(1, 300)); break;
                }
            }
            return damaged.ToString();
        });

    private static void Damage(byte[][] good, Action<byte[]> read) =>
        Run(good, bytes => bytes.Length, Convert.ToHexString, read, (random, bytes) =>
        {
            List<byte> damaged = [.. bytes];
            for (int times = random.Next(1, 6); times > 0 && damaged.Count > 0; times--)
            {
                int at = random.Next(damaged.Count), length = random.Next(Math.Min(12, damaged.Count - at));
                switch (random.Next(5))
                {
                    case 0: damaged[at] = (byte)random.Next(256); break;
                    case 1: damaged[at] = (byte)random.Next(24); break;
                    case 2: damaged[at] ^= (byte)(1 << random.Next(8)); break;
                    case 3: damaged.RemoveRange(at, length); break;
                    case 4: damaged.InsertRange(random.Next(damaged.Count), damaged.GetRange(at, length)); break;
                }
            }
            return [.. damaged];
        });

    private static void Run<T>(T[] good, Func<T, int> size, Func<T, string> show, Action<T> read, Func<Random, T, T> damage)
    {
        foreach (T data in good) read(data);
        var random = new Random(20_261_226);
        for (int round = 0; round < rounds; round++)
        {
            T damaged = damage(random, good[round % good.Length]);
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
            long allocated = GC.GetAllocatedBytesForCurrentThread() - before;
            Assert.True(allocated < 100_000 + 1000L * size(damaged), $"Round {round} took {allocated} bytes:\n{show(damaged)}");
        }
    }
}
