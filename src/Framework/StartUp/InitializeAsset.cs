namespace Brix;

/// <summary>
/// Something that must stand before the first scene. It publishes itself as the single instance of its class.
/// </summary>
public abstract class InitializeAsset
{
    public abstract void Initialize();
}
