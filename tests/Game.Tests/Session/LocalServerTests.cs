/*
 * Starts the server program in a folder of its own and talks to it over HTTP. Find gives the
 * address of a running server; the test kills the process in between to see that Find starts
 * another.
 */
using System.Diagnostics;
using Brix;
using Brix.Server;

namespace Game.Tests.Session;

/// <summary>The real server process.</summary>
public class LocalServerTests
{
    [Fact]
    public async Task It_answers_starts_anew_when_it_has_ended_and_goes_with_the_game()
    {
        string folder = Directory.CreateTempSubdirectory("accounts").FullName;
        Process second;
        using (var server = new LocalServer(Path.Combine(AppContext.BaseDirectory, "LanternServer"), folder, Path.Combine(AppContext.BaseDirectory, "content")))
        {
            HostAddress first = await server.Find();
            // While the process runs, a second Find must give the very same address object.
            Assert.Same(first, await server.Find());
            Assert.Contains("\"최신서버\":\"A\"", await Connect(first));

            using (var running = Process.GetProcessById(server.ProcessID!.Value))
            {
                running.Kill();
                // Without this wait the next Find could still meet the dying process.
                await running.WaitForExitAsync();
            }
            HostAddress next = await server.Find();
            // The new process must keep the key of the one before it.
            Assert.Equal(first.PublicKey, next.PublicKey);
            Assert.Contains("\"최신서버\":\"A\"", await Connect(next));
            second = Process.GetProcessById(server.ProcessID!.Value);
        }
        // Leaving the using block disposed the server, which must have ended its process.
        Assert.True(second.HasExited);
        Directory.Delete(folder, recursive: true);
    }

    private static Task<string> Connect(HostAddress address) => new HttpTransport().Post(
        address.Url, Packets.Connect("Q5.A", "GooglePlay", "1.1.0", "ko", "device".RSAEncrypt(address.PublicKey)), null, TimeSpan.FromSeconds(10));
}
