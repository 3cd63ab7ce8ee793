using Brix.Server;
using Brix.Server.Tests;

namespace Brix.Host.Tests;

/// <summary>Whatever a device sends, true or made up, its documents are the server's after every answer.</summary>
public class RandomBatchTests
{
    private const int CallsInBatch = 16;

    /// <summary>Set RANDOM_BATCHES for a longer search; the seed of a failure stands in its message.</summary>
    [Fact]
    public void Documents_are_equal_after_every_answer()
    {
        int batches = int.Parse(Environment.GetEnvironmentVariable("RANDOM_BATCHES") ?? "300");
        using var server = new TestServer();
        const int inAccount = 100;
        int corrected = 0;
        for (int seed = 0; seed * inAccount < batches; seed++) corrected += Play(server, new(seed), Math.Min(inAccount, batches - seed * inAccount), "seed " + seed);
        Assert.True(corrected > batches / 20, $"Only {corrected} answers corrected anything: nothing was tested.");
        Assert.DoesNotContain(server.Log, line => !line.Contains(nameof(InvalidDataException)));
    }

    /// <summary>How many answers held corrections. While some are on their way the player goes on, and is put right with the next answer.</summary>
    private static int Play(TestServer server, System.Random random, int batches, string name)
    {
        Device device = server.NewDevice();
        device.Login();
        if (random.Next(2) == 0) GrowUp(server, device);
        int corrected = 0;
        for (int batch = 0; batch < batches; batch++)
        {
            for (int i = 0; i < CallsInBatch; i++) CallAny(server, device, random);
            string packet = device.Pack();
            int meanwhile = random.Next(3) == 0 ? random.Next(1, 5) : 0;
            for (int i = 0; i < meanwhile; i++) CallAny(server, device, random);
            DictionaryObject answer = device.Merge(device.Deliver(packet));
            if (answer.Keys.Any(key => key != "Return")) corrected++;
            if (meanwhile > 0) device.Send();
            const int rest = 2;
            server.Clock.Pass(rest);
            device.Now += rest;
            string differences = server.Differences(device, $"{name}, batch {batch}");
            Assert.True(differences == "[{},{}]", differences);
        }
        return corrected;
    }

    private static void CallAny(TestServer server, Device device, System.Random random)
    {
        long pause = random.NextInt64(random.Next(10) switch { 0 => 86400, < 4 => 1800, _ => 5 });
        server.Clock.Pass(pause);
        device.Now += pause;
        device.NextSeed = random.Next();
        (string method, object? data) = Requests.Next(random);
        try
        {
            device.Call(method, data);
        }
        catch (Exception e) when (e is Hack or InvalidDataException)
        {
            // A player who cheats sends what the device refused.
            if (random.Next(10) == 0) device.Queue(method, Json.Serialize(data));
        }
    }

    /// <summary>Gives the account the documents of a player who has come far.</summary>
    private static void GrowUp(TestServer server, Device device)
    {
        DictionaryObject grown = server.World.Neighbours.All[^1].Document(server.World.Clock.Now);
        foreach (string own in (string[])["ID", "Nickname", "Generation"]) grown[own] = device.UserDocument[own];
        foreach (DictionaryObject user in (DictionaryObject[])[device.UserDocument, server.World.Accounts.Find(device.ID)!.Documents.User])
            grown.CloneInChildren().UpdateInChildren(user);
    }
}
