namespace Engine;

/// <summary>
/// Shows its element's children only inside its rectangle; the pointer doesn't find them outside either.
/// </summary>
public sealed class ClipArea : Component;
