using Engine;

/// <summary>A component that does nothing, to try things out in.</summary>
public sealed class Test : Component;

/// <summary>Marks an object as a box of rewards, and does nothing.</summary>
public sealed class RewardBox : Component;
