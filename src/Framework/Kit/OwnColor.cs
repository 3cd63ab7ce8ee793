using Engine;

namespace Brix.Kit;

/// <summary>
/// Keeps the colour of a text or picture when the button around it goes pale: a price in red, a red dot.
/// </summary>
public sealed class OwnColor : Component;
