namespace Engine;

/// <summary>Opens pages outside of the game.</summary>
public interface IUrlOpener
{
    void Open(string url);
}
