using Brix.Server;

namespace Brix.Host.Tests;

/// <summary>A player who does anything, much of it impossible.</summary>
internal static class RandomPlay
{
    public const int CallsInBatch = 16;

    /// <summary>
    /// How many batches a test plays: few in every run, as many as RANDOM_BATCHES says in a longer search.
    /// </summary>
    public static int Batches(int few) =>
        int.Parse(System.Environment.GetEnvironmentVariable("RANDOM_BATCHES") ?? few.ToString());

    /// <summary>
    /// Lets time pass and makes any call.
    /// One that the device refuses is sent now and then, as somebody who cheats would.
    /// </summary>
    public static void Call(TestServer server, Device device, System.Random random)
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
            if (random.Next(10) == 0) device.Queue(method, Json.Serialize(data));
        }
    }

    /// <summary>Gives the account the documents of a player who has come far.</summary>
    public static void GrowUp(TestServer server, Device device)
    {
        DictionaryObject grown = server.World.Neighbours.All[^1].Document(server.World.Clock.Now);
        foreach (string own in (string[])["ID", "Nickname", "Generation"]) grown[own] = device.UserDocument[own];
        foreach (DictionaryObject user in (DictionaryObject[])
        [
            device.UserDocument, server.World.Accounts.Find(device.ID)!.Documents.User,
        ])
            grown.CloneInChildren().UpdateInChildren(user);
    }
}
