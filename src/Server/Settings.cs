using System.Globalization;
using System.Net;
using System.Security.Cryptography;

namespace Brix.Host;

/// <summary>What the server is told when it starts, on its command line or in its environment.</summary>
internal sealed record Settings(
    IPAddress Address, int Port, string Secret, string DataFolder, string ContentFolder, int Parent)
{
    private const string EnvironmentPrefix = "LANTERN_";

    private static readonly (string Name, string Meaning)[] options =
    [
        ("address", "loopback address to listen on (127.0.0.1)"),
        ("port", "port to listen on; 0 takes a free one (0)"),
        ("secret", "word in the server's address that keeps others out (a new random one)"),
        ("data", "folder of the accounts, made when missing (LanternParade/server in the user's local data)"),
        ("content", "folder that the content build made (content beside the server)"),
        ("parent", "id of a process: the server ends when it does (none)"),
    ];

    public static string Help { get; } = $"""
        The game server of Lantern Parade. It prints its address in one line when it is ready.

        {string.Join(Environment.NewLine, options.Select(option => $"  --{option.Name,-9}{option.Meaning}"))}

        Each can also stand in the environment, as {EnvironmentPrefix}SECRET does,
        where other users of the machine can't read it.
        """;

    /// <summary>Throws an <see cref="ArgumentException"/> whose message is for the user.</summary>
    public static Settings Read(string[] args)
    {
        IConfigurationRoot line = new ConfigurationBuilder().AddCommandLine(args).Build();
        foreach (IConfigurationSection given in line.GetChildren())
        {
            if (options.All(option => !option.Name.Equals(given.Key, StringComparison.OrdinalIgnoreCase)))
                throw new ArgumentException($"There is no setting --{given.Key}; see --help.");
        }
        IConfigurationRoot settings =
            new ConfigurationBuilder().AddEnvironmentVariables(EnvironmentPrefix).AddConfiguration(line).Build();

        string address = settings["address"] ?? "127.0.0.1";
        if (!IPAddress.TryParse(address, out IPAddress? ip) || !IPAddress.IsLoopback(ip))
            throw new ArgumentException(
                $"--address {address}: "
                + "the server speaks to its own machine only, so it needs a loopback address such as 127.0.0.1.");
        string secret = settings["secret"] ?? RandomNumberGenerator.GetHexString(32, lowercase: true);
        if (secret.Length < 16 || secret.Any(letter => !char.IsAsciiLetterOrDigit(letter)))
            throw new ArgumentException("--secret needs at least 16 letters and digits.");
        return new(ip, Number("port", 65535), secret,
            settings["data"] ?? Path.Combine(
                Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "LanternParade", "server"),
            settings["content"] ?? Path.Combine(AppContext.BaseDirectory, "content"),
            Number("parent", int.MaxValue));

        int Number(string name, int most) =>
            int.TryParse(settings[name] ?? "0", NumberStyles.None, CultureInfo.InvariantCulture, out int number)
            && number <= most
                ? number
                : throw new ArgumentException($"--{name} {settings[name]}: it must be a number up to {most}.");
    }
}
