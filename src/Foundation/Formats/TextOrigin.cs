namespace Brix;

/// <summary>
/// Where a JSON text comes from, which decides how far its typed strings are trusted. Whatever a player or the network
/// had a hand in is read as <see cref="Outside"/> or <see cref="Chat"/>, so that nobody's words can become a formula.
/// </summary>
public enum TextOrigin
{
    /// <summary>
    /// Requests, replies, documents: values are decoded, rules stay text, and so does a value that does not parse.
    /// </summary>
    Outside,

    /// <summary>The game's own tables: every typed string is decoded and a broken one fails the read.</summary>
    Tables,

    /// <summary>Other players' words: every string stays as it was written.</summary>
    Chat,
}
