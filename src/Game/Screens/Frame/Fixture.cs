namespace Brix;

/// <summary>
/// What a screen's folder adds to the game scene from its start: a part in one of the main screen's slots, a
/// component on one of its controls, or something that listens while no screen is open. Every class of this
/// kind is found and installed.
/// </summary>
public abstract class Fixture
{
    /// <summary>
    /// Lower ones come first, equal ones by their class's name. The world and the main screen stand before all.
    /// </summary>
    public virtual int Order => 0;

    public abstract void Install(MainScreen main);
}
