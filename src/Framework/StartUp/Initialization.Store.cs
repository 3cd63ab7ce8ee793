namespace Brix;

public sealed partial class Initialization
{
    /// <summary>Where this build is sold.</summary>
    public abstract class Store
    {
        /// <summary>The page of the game there.</summary>
        public string marketUrl { get; init; } = "";

        /// <summary>The version of the content that came with this build.</summary>
        public int assetVersion { get; init; }

        public virtual string Name => GetType().Name;
    }

    public sealed class GooglePlay : Store;

    public sealed class AppleAppStore : Store;

    public sealed class Standalone : Store;
}
