namespace Brix.Match3;

/// <summary>Marks a member that holds a set of boosters as bits.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class BoosterMaskAttrubute : Attribute;

/// <summary>Marks a member that holds the key of a booster.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class BoosterNameAttrubute : Attribute;

/// <summary>Marks a member that holds a set of colours as bits.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ColorMaskAttribute : Attribute;

/// <summary>Marks a member that holds one colour.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ColorNameAttribute : Attribute;
