namespace Brix.Server.Tests;

/// <summary>
/// Device and server make the same calls on documents of their own. The server's go through their text form after every
/// batch, as they do when they are stored.
/// </summary>
public class RandomCallsTests
{
    private const int BatchSize = 16;
    private const int BatchesPerAccount = 125;
    private const int LargestDocuments = 60_000;

    /// <summary>Every account makes 2,000 calls; set RANDOM_ACCOUNTS for a longer search.</summary>
    [Fact]
    public void Both_sides_reach_the_same_documents_whatever_is_sent()
    {
        int accounts = int.Parse(Environment.GetEnvironmentVariable("RANDOM_ACCOUNTS") ?? "4");
        var passed = new HashSet<string>();
        for (int account = 0; account < accounts; account++)
            Play(new System.Random(account), account % 2 == 0 ? "User" : "Tester", passed);
        string[] never = [.. Requests.Methods.Except(passed)];
        Assert.True(never.Length < 10, "Hardly tested, because they were always refused: " + string.Join(", ", never));
    }

    private static void Play(System.Random random, string start, HashSet<string> passed)
    {
        Player device = new(start), server = new(start);
        string before = device.Text;
        for (int batch = 0; batch < BatchesPerAccount; batch++)
        {
            long pause = random.Next(10) switch { 0 => 86400, < 4 => 1800, _ => 5 };
            for (int i = 0; i < BatchSize; i++)
            {
                (string method, object? data) = Requests.Next(random);
                if (method == "Match3Action" && random.Next(2) == 0)
                    data = Requests.Drops(device.TempGet("ReserveDropTiles"), random);
                device.Now = server.Now += random.NextInt64(pause);
                device.NextSeed = server.NextSeed = random.Next();
                string call = $"{method} {Json.Serialize(data)} (call {batch * BatchSize + i})";

                string answer = Answer(device, method, data, call, out bool done);
                Assert.True(answer == Answer(server, method, data, call, out _), $"{call}: another answer");
                string after = device.Text;
                Assert.True(done || after == before, $"{call}: refused with \"{answer}\", but left a trace");
                if (done) passed.Add(method);
                before = after;
            }
            Assert.Equal(Documents(device), Documents(server));
            Assert.InRange(before.Length, 0, LargestDocuments);
            server.Reload();
        }
        Assert.Empty(DocumentShapes.Faults(server.UserDocument));
    }

    [Fact]
    public void Every_rule_is_among_the_calls()
    {
        var rules = new Dictionary<string, Rule>();
        _ = new Methods(rules);
        Assert.Equal(rules.Keys.Order(StringComparer.Ordinal), Requests.Methods.Order(StringComparer.Ordinal));
    }

    /// <summary>
    /// The result or the refusal as text. Any other failure than a refusal or a report of bad data is a fault.
    /// </summary>
    private static string Answer(Player player, string method, object? data, string call, out bool done)
    {
        done = false;
        try
        {
            string result = Json.Serialize(player.Call(method, data));
            done = true;
            return result;
        }
        catch (Exception e) when (e is Hack or InvalidDataException)
        {
            return e.Message;
        }
        catch (Exception e)
        {
            throw new InvalidOperationException($"{call} failed with {e.GetType().Name}", e);
        }
    }

    private static string Documents(Player player) =>
        Json.Serialize(Sorted(player.UserDocument, "User"))
        + Json.Serialize(Sorted(player.LetterboxDocument, "Letterbox"));

    /// <summary>
    /// A copy with its keys in order, for that may differ after removals. Values must be of kinds that come back from
    /// their text as the same ones.
    /// </summary>
    private static object? Sorted(object? value, string path)
    {
        if (value is DictionaryObject dictionary)
        {
            var copy = new DictionaryObject();
            foreach ((string key, object? child) in dictionary.OrderBy(pair => pair.Key, StringComparer.Ordinal))
                copy.Add(key, Sorted(child, $"{path}/{key}"));
            return copy;
        }
        if (value is ListObject list) return new ListObject(list.Select((child, i) => Sorted(child, $"{path}/{i}")));
        Assert.True(value is null or string or bool or long or uint or double,
            $"{path} holds a {value?.GetType().Name}");
        return value;
    }
}
