using System.Diagnostics.CodeAnalysis;

namespace Brix.Server;

/// <summary>A rule refused a request. The message tells the log why, and is no text for the player.</summary>
public sealed class Hack(string message) : Exception(message)
{
    public static void Check([DoesNotReturnIf(false)] bool valid, string message)
    {
        if (!valid) throw new Hack(message);
    }
}
