using System.Globalization;
using System.Text.Json;
using Engine;

namespace Brix;

/// <summary>
/// What starts before the first scene, in its order, and what the client tells the server about itself.
/// </summary>
public sealed partial class Initialization
{
    /// <summary>The settings of this program. Set them before <see cref="Initialize"/>.</summary>
    public static Initialization? instance { get; set; }

    /// <summary>The version of the program: three numbers.</summary>
    public static string Version { get; } = typeof(Initialization).Assembly.GetName().Version!.ToString(3);

    public string App { get; init; } = "Q5";
    public Store AppStore { get; init; } = new GooglePlay();

    /// <summary>Each may use those before it: <see cref="Setup"/> first, for the tables follow its language.</summary>
    public List<InitializeAsset> InitializeAssets { get; init; } = [];

    /// <summary>Starts everything in its order; the first that fails ends the start.</summary>
    public static void Initialize()
    {
        Initialization settings = instance
            ?? throw new InvalidOperationException("There is nothing to start: set Initialization.instance first.");
        UseInvariantCulture();
        RegisterKinds();
        foreach (InitializeAsset asset in settings.InitializeAssets) asset.Initialize();
    }

    /// <summary>Numbers and dates are written alike on every device; a share reads "25%".</summary>
    public static void UseInvariantCulture()
    {
        var culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        culture.NumberFormat.PercentPositivePattern = 1;
        culture.NumberFormat.PercentNegativePattern = 1;
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.ReadOnly(culture);
    }

    /// <summary>Values of every kind must be known before the first table is read.</summary>
    public static void RegisterKinds()
    {
        JsonExtention.Initialize();
        DataJson.Initialize();
        if (!Content.Catalogue.Has(Ciphers)) return;
        using Stream ciphers = Content.Catalogue.OpenRead(Ciphers);
        try
        {
            CipherSettings.Current = CipherSettings.Load(ciphers);
        }
        catch (JsonException fault)
        {
            throw new InvalidDataException($"{Ciphers}: {fault.Message}", fault);
        }
    }

    private const string Ciphers = "settings/ciphers";
}
