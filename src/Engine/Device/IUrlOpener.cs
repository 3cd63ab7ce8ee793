namespace Engine;

/// <summary>Opens pages outside of the game.</summary>
public interface IUrlOpener
{
    /// <param name="failed">Told when the device has no program for the address.</param>
    void Open(string url, Action? failed = null);
}
