namespace Brix.Q5;

/// <summary>How a wave stands when it appears.</summary>
public enum Formation
{
    /// <summary>A wedge with its tip towards the party.</summary>
    쐐기꼴,

    /// <summary>An arc.</summary>
    부채꼴,

    /// <summary>A small wedge for each kind of monster.</summary>
    그룹,

    /// <summary>All on one point: the field sends them one group after the other.</summary>
    시퀀스,
}
