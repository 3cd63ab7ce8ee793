using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Hosting;

namespace Brix.Host.Bench;

/// <summary>
/// The anchor: a server that does nothing but store, for each request, the same rows as the game server.
/// </summary>
internal static class BareServer
{
    public static async Task Run(string folder)
    {
        using var database = new Database(Path.Combine(folder, "bare.db"));
        object?[] row = database.Read("SELECT user, letterbox, scratch, session FROM accounts LIMIT 1")[0];
        byte[] calls = new byte[ServerLoad.CallsInBatch * 16];
        long number = 0;

        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(options => options.Listen(System.Net.IPAddress.Loopback, 0));
        await using WebApplication app = builder.Build();
        app.Run(async context =>
        {
            using var reader = new StreamReader(context.Request.Body);
            await reader.ReadToEndAsync();
            string id = context.Request.Path.Value!;
            await database.Save(
            [
                new(
                    "INSERT OR REPLACE INTO batches VALUES (?1, ?2, ?3)",
                    id, Interlocked.Increment(ref number) % 256, calls),
                new("INSERT OR REPLACE INTO accounts (id, user, letterbox, scratch, session) "
                    + "VALUES (?1, ?2, ?3, ?4, ?5)", id, row[0], row[1], row[2], row[3]),
            ]);
            await context.Response.WriteAsync("{}");
        });
        await app.StartAsync();
        Console.WriteLine(app.Urls.Single());
        await app.WaitForShutdownAsync();
    }
}
