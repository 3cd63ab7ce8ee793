namespace Brix;

/// <summary>What the player allows the game on this device.</summary>
public interface IPermissions
{
    /// <summary>Names the device's system, with the level of its interface after the first "-".</summary>
    string SystemDescription { get; }

    bool Has(string permission);

    /// <summary>Whether the player has answered.</summary>
    bool IsSettled(string permission);
    void Ask(string permission);
}
