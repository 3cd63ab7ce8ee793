namespace Brix;

public sealed partial class Initialization
{
    public enum StoreName { GooglePlay, AppleAppStore, Standalone }

    /// <summary>Where this build is sold.</summary>
    public abstract class Store
    {
        /// <summary>The page of the game there.</summary>
        public string marketUrl { get; init; } = "";

        /// <summary>The version of the content that came with this build.</summary>
        public int assetVersion { get; init; }

        /// <summary>The text of its <see cref="StoreName"/>.</summary>
        public abstract string Name { get; }
    }

    public sealed class GooglePlay : Store
    {
        public override string Name => nameof(StoreName.GooglePlay);
    }

    public sealed class AppleAppStore : Store
    {
        public override string Name => nameof(StoreName.AppleAppStore);
    }

    public sealed class Standalone : Store
    {
        public override string Name => nameof(StoreName.Standalone);
    }
}
