/*
 * Checks that KeyRing gives back the bytes it was given, whether a data protection, the keychain
 * or the key file holds them. The constructor points PlayerFolder.Root at a new folder, so the
 * tests can list what lands on disk. Padlock replaces the system's protection with flipped bits,
 * and Security answers in place of the keychain's program, noting through `input` and `kept` what
 * it was handed.
 */
using System.Security.Cryptography;

namespace Engine.Tests.Device;

public class KeyRingTests : SceneTest
{
    private static readonly byte[] key = RandomNumberGenerator.GetBytes(SecretBox.KeySize);

    private readonly List<string> input = [];
    private string? kept;

    public KeyRingTests() => PlayerFolder.Root = NewFolder();

    [Fact]
    public void WindowsLocksTheKeyForThePlayer()
    {
        var ring = new KeyRing(new ProtectedKey(new Padlock()), new KeyFile());
        // A tuple is evaluated from left to right, so `withheld` already holds the outcome of this
        // very read.
        Assert.Equal((null, false), (ring.Read(out bool withheld), withheld));
        Assert.True(ring.Write(key));
        Assert.Equal(key, ring.Read(out _));
        string file = Assert.Single(Directory.GetFiles(PlayerFolder.Root));
        Assert.True(File.ReadAllBytes(file).AsSpan().IndexOf(key) < 0);

        // Copied from another machine, or another user's.
        File.WriteAllBytes(file, key);
        Assert.Equal((null, false), (ring.Read(out withheld), withheld));
        Assert.Equal(["The device's key can't be opened: not mine"], TakeLog());
        Assert.True(ring.Write(key));
        Assert.Equal(key, ring.Read(out _));
    }

    [Fact]
    public void TheKeychainGetsTheKeyWhereNobodyCanReadIt()
    {
        var ring = new KeyRing(new Keychain(Security), new KeyFile());
        Assert.Equal((null, false), (ring.Read(out bool withheld), withheld));
        Assert.True(ring.Write(key));
        Assert.Equal(key, ring.Read(out _));
        Assert.Contains(Convert.ToHexString(key), Assert.Single(input));
        Assert.Empty(Directory.GetFiles(PlayerFolder.Root));
    }

    /// <summary>So does a key that was kept there before the system's protection was used.</summary>
    [Fact]
    public void WithoutAKeychainTheFileKeepsIt()
    {
        // Code -1 answers each command here, so the key must go to the file. The second ring's
        // keychain works but is still empty, and has to fall back on that file.
        var ring = new KeyRing(new Keychain((_, _) => ("", -1)), new KeyFile());
        Assert.True(ring.Write(key));
        Assert.Equal(key, new KeyRing(new Keychain(Security), new KeyFile()).Read(out _));
    }

    /// <summary>The system's program, as far as the game uses it.</summary>
    private (string Answer, int Code) Security(string[] arguments, string command)
    {
        // The key may come only in `command`, not among the arguments.
        Assert.DoesNotContain(arguments, argument => argument == Convert.ToHexString(key));
        if (arguments is ["-i"])
        {
            input.Add(command);
            kept = command.Split(' ')[^1];
            return ("", 0);
        }
        Assert.Equal(["find-generic-password", "-s", "LanternParade", "-a"], arguments[..4]);
        return kept is null ? ("", 44) : (kept + "\n", 0);
    }

    private sealed class Padlock : IDataProtection
    {
        public byte[] Protect(byte[] plain) => [1, .. plain.Select(b => (byte)~b)];

        /// <summary>
        /// A bare key is refused even if its random first byte is 1, because a locked one is a byte
        /// longer than SecretBox.KeySize.
        /// </summary>
        public byte[] Unprotect(byte[] locked) =>
            locked[0] == 1 && locked.Length > SecretBox.KeySize
                ? [.. locked[1..].Select(b => (byte)~b)]
                : throw new CryptographicException("not mine");
    }
}
