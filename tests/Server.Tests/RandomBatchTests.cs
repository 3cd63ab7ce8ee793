namespace Brix.Host.Tests;

/// <summary>Whatever a device sends, true or made up, its documents are the server's after every answer.</summary>
public class RandomBatchTests
{
    [Fact]
    public void Documents_are_equal_after_every_answer()
    {
        int batches = RandomPlay.Batches(300);
        using var server = new TestServer();
        const int inAccount = 100;
        int corrected = 0;
        for (int seed = 0; seed * inAccount < batches; seed++)
            corrected += Play(server, new(seed), Math.Min(inAccount, batches - seed * inAccount), "seed " + seed);
        Assert.True(corrected > batches / 20, $"Only {corrected} answers corrected anything: nothing was tested.");
        Assert.DoesNotContain(server.Log, line => !line.Contains(nameof(InvalidDataException)));
    }

    /// <summary>
    /// How many answers held corrections.
    /// While some are on their way, however long, the player goes on, and is put right with the next answer.
    /// </summary>
    private static int Play(TestServer server, System.Random random, int batches, string name)
    {
        Device device = server.NewDevice();
        device.Login();
        if (random.Next(2) == 0) RandomPlay.GrowUp(server, device);
        int corrected = 0;
        for (int batch = 0; batch < batches; batch++)
        {
            for (int i = 0; i < RandomPlay.CallsInBatch; i++) RandomPlay.Call(server, device, random);
            string travelling = device.Deliver(device.Pack());
            int seconds = random.Next(4);
            server.Clock.Pass(seconds);
            device.Now += seconds;
            int meanwhile = random.Next(3) == 0 ? random.Next(1, 5) : 0;
            for (int i = 0; i < meanwhile; i++) RandomPlay.Call(server, device, random);
            DictionaryObject answer = device.Merge(travelling);
            if (answer.Keys.Any(key => key != "Return")) corrected++;
            if (meanwhile > 0) device.Send();
            string differences = server.Differences(device, $"{name}, batch {batch}");
            Assert.True(differences == "[{},{}]", differences);
        }
        return corrected;
    }
}
