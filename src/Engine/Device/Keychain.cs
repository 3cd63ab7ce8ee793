using System.ComponentModel;
using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>The keychain of macOS, by its own program.</summary>
/// <param name="run">Runs that with arguments and an input, and gives its answer and exit code.</param>
internal sealed class Keychain(Func<string[], string, (string Answer, int Code)> run) : IKeyStore
{
    /// <summary>The program's word for an entry that isn't there.</summary>
    private const int Missing = 44;

    private static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

    /// <summary>Each folder has its own key; its name would have to be quoted.</summary>
    private static string[] Entry =>
        ["-s", "LanternParade", "-a", Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(PlayerFolder.Root)))];

    public static (string Answer, int Code) Run(string[] arguments, string input)
    {
        try
        {
            using Process program = Process.Start(new ProcessStartInfo("/usr/bin/security", arguments)
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            })!;
            Task<string> answer = program.StandardOutput.ReadToEndAsync();
            _ = program.StandardError.ReadToEndAsync();
            program.StandardInput.WriteLine(input);
            program.StandardInput.Close();
            // The player may be asked for his password.
            if (program.WaitForExit(patience)) return (answer.Result, program.ExitCode);
            program.Kill();
        }
        catch (Exception fault) when (fault is Win32Exception or IOException) { /* It counts as absent. */ }
        return ("", -1);
    }

    public byte[]? Read(out bool withheld)
    {
        (string answer, int code) = run(["find-generic-password", .. Entry, "-w"], "");
        string found = answer.Trim();
        bool whole = found.Length == SecretBox.KeySize * 2 && found.All(char.IsAsciiHexDigit);
        withheld = !whole && code != Missing;
        return whole ? Convert.FromHexString(found) : null;
    }

    public bool Write(byte[] key)
    {
        // Everybody on the machine can read a program's arguments, so the key is part of its input.
        run(["-i"], $"add-generic-password -U {string.Join(' ', Entry)} -w {Convert.ToHexString(key)}");
        return Read(out _) is { } kept && kept.AsSpan().SequenceEqual(key);
    }
}
