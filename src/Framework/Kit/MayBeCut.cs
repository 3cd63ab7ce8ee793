using Engine;

namespace Brix.Kit;

/// <summary>
/// Marks a part whose texts are cut off on purpose when they are long, as the last line of the chat is.
/// </summary>
public sealed class MayBeCut : Component;
