namespace Brix.Host.Tests;

public class BadNetworkTests
{
    /// <summary>
    /// Requests and answers get lost, arrive twice, late and in any order, and the server dies between its commit and
    /// its answer. Whatever a call adds up stays equal on both sides only if each ran exactly once.
    /// </summary>
    [Fact]
    public void Every_call_is_applied_exactly_once()
    {
        int batches = RandomPlay.Batches(300);
        var random = new System.Random(7);
        using var server = new TestServer();
        Device device = server.NewDevice();
        device.Login();
        RandomPlay.GrowUp(server, device);
        var late = new List<(string Packet, string Signature)>();
        int troubles = 0;
        for (int batch = 0; batch < batches; batch++)
        {
            for (int i = 0; i < RandomPlay.CallsInBatch; i++) RandomPlay.Call(server, device, random);
            string packet = device.Pack();
            string? answer = null;
            while (answer is null)
            {
                if (late.Count > 0 && random.Next(3) == 0) Deliver(late[random.Next(late.Count)]);
                int trouble = random.Next(8);
                if (trouble < 4) troubles++;
                if (trouble == 0) continue; // The request is lost.
                answer = Deliver((packet, device.Sign(packet)));
                if (trouble == 1) answer = null; // The answer is.
                if (trouble == 2) answer = Deliver((packet, device.Sign(packet)));
                if (trouble != 3 || random.Next(10) > 0) continue;
                server.Restart();
                answer = null;
            }
            device.Merge(answer);
            late.Add((packet, device.Sign(packet)));
            if (late.Count > 50) late.RemoveAt(random.Next(late.Count));
            string differences = server.Differences(device, "batch " + batch);
            Assert.True(differences == "[{},{}]", differences);
        }
        Assert.True(troubles > batches / 3);

        string Deliver((string Packet, string Signature) copy) => server.Post(copy.Packet, copy.Signature);
    }
}
