/*
 * Checks that many errors lead to one report to the server, and what it holds. The Report
 * component turns what is written to the engine's log into a packet, which the test unpacks from
 * Transport.Sent.
 */
using Brix;
using Engine;
using Report = Brix.Diagnostics.Log;

namespace Game.Tests.Session;

public class ErrorReportTests : SessionTest
{
    [Fact]
    public void The_first_error_of_a_run_is_reported_without_secrets()
    {
        Login();
        User["Password"] = "비밀";
        new SceneObject("Report").Add<Report>();
        Log.Warn("nothing");
        // Eight threads fail at once, yet Assert.Single below allows one packet. With "second"
        // that makes nine errors; the tenth entry is the warning.
        Parallel.For(0, 8, i => Log.Error(new InvalidOperationException("first")));
        Frame(3);
        Log.Error("second");
        Frame(3);
        Assert.Equal(9, TakeLog().Length - 1);

        var packet = (DictionaryObject)Json.ToJsonObject(Assert.Single(Transport.Sent))!;
        Assert.Equal(("Log", Account.User, "Q5.A"),
            (packet.String("Method", ""), packet.String("ID", ""), packet.String("Server", "")));
        // Data is JSON text inside the JSON packet, so it is parsed a second time.
        var report = (DictionaryObject)Json.ToJsonObject(packet.String("Data", ""))!;
        Assert.Equal(("Exception", "InvalidOperationException: first", "1.1.0"),
            (report.String("Error Type", ""), report.String("Error Log", ""), report.String("Version", "")));
        Assert.Equal(Account.User, report.Dictionary("User", true).String("ID", ""));
        Assert.DoesNotContain("비밀", Transport.Sent[0]);
        Assert.DoesNotContain("DecryptionKey", Transport.Sent[0]);
    }
}
