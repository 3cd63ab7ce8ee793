using Engine;

namespace Brix.IdleGame;

/// <summary>
/// Notices a walker who hardly comes nearer to where he wants to go, and lets him slip through the others for a moment.
/// Friends who stand and strike would bar his way for the rest of the fight.
/// </summary>
internal struct Headway
{
    private const float Least = .5f, Patience = 1, SlipSeconds = .8f;

    private float nearest, waited, slips;

    public readonly bool Slips => slips > 0;

    public void Begin()
    {
        nearest = float.PositiveInfinity;
        waited = 0;
        slips = 0;
    }

    /// <summary>Takes what is left of the way after each step, and tells when his patience is at an end.</summary>
    public bool Step(float left)
    {
        slips -= Clock.FixedStep;
        waited += Clock.FixedStep;
        bool nearer = left < nearest - Least;
        if (!nearer && waited < Patience) return false;
        nearest = left;
        waited = 0;
        return !nearer;
    }

    /// <summary>Lets what is left of a slip pass while he stands, and tells of its end.</summary>
    public bool Rest()
    {
        if (!Slips) return false;
        slips -= Clock.FixedStep;
        return !Slips;
    }

    public void Slip() => slips = SlipSeconds;
}
