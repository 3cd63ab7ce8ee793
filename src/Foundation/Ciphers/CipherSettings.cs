using System.Text;
using System.Text.Json;

namespace Brix;

/// <summary>
/// The constants that client, server and content build must share to read each other's data.
/// They come from one settings file and must never be logged.
/// </summary>
public sealed class CipherSettings
{
    private static CipherSettings? current;

    /// <summary>The settings in force. Every program sets them when it starts.</summary>
    public static CipherSettings Current
    {
        get => current ?? throw new InvalidOperationException(
            "No cipher settings: "
            + "read them with CipherSettings.Load and set CipherSettings.Current at the start of the program.");
        set => current = value;
    }

    /// <summary>Fills up keys that are shorter than 32 bytes; at least that long itself.</summary>
    public required string Padding { get; init; }

    /// <summary>The 16 bytes every AES text starts from.</summary>
    public required byte[] InitialVector { get; init; }

    /// <summary>The key of the data files.</summary>
    public required string DataKey { get; init; }

    /// <summary>The small odd multiplier of the data files' hash.</summary>
    public required int HashMultiplier { get; init; }

    /// <summary>Where in the key a data file starts, beside its hash.</summary>
    public required int KeyOffset { get; init; }

    public static CipherSettings Load(Stream json)
    {
        CipherSettings settings = JsonSerializer.Deserialize<CipherSettings>(json)
            ?? throw new InvalidDataException("The cipher settings are empty.");
        if (Encoding.UTF8.GetByteCount(settings.Padding) < 32)
            throw new InvalidDataException("The cipher settings' Padding needs at least 32 bytes.");
        if (settings.InitialVector.Length != 16)
            throw new InvalidDataException("The cipher settings' InitialVector needs 16 bytes.");
        if (settings.DataKey == "") throw new InvalidDataException("The cipher settings' DataKey is empty.");
        if (settings.HashMultiplier % 2 == 0)
            throw new InvalidDataException("The cipher settings' HashMultiplier must be odd.");
        return settings;
    }

    public static CipherSettings Load(string path)
    {
        using FileStream file = File.OpenRead(path);
        return Load(file);
    }
}
