using System.Globalization;
using Engine;

namespace Brix;

/// <summary>
/// The player's own settings: the language with its events, the two sound channels, and what lives for the whole run.
/// </summary>
public sealed partial class Setup : InitializeAsset
{
    public const string KeyCurrentLanguage = "Setup/CurrentLanguage";

    private string currentLanguage = "";

    /// <summary>A supported language: its code, and its own name for itself.</summary>
    public readonly record struct Language(string? iso, string? name);

    /// <summary>
    /// Raised when the language has changed and its tables are there, before <see cref="onChangeLanaguage"/>.
    /// </summary>
    public event Action? onPrevChangeLanaguage;
    public event Action? onChangeLanaguage;

    public static Setup? Instance { get; private set; }

    /// <summary>Templates of which one each is made at the start and kept.</summary>
    public List<SceneObject> beforeSceneSpawns { get; init; } = [];
    public List<Language> Languages { get; init; } = [];

    /// <summary>The code of the language in use. An empty one goes back to that of the device.</summary>
    public string CurrentISO
    {
        get
        {
            if (currentLanguage.Length > 0) return currentLanguage;
            currentLanguage = PlayersLanguage;
            if (!Languages.Exists(l => l.iso == currentLanguage)) currentLanguage = "en";
            return currentLanguage;
        }
        set
        {
            if (value == currentLanguage) return;
            currentLanguage = value;
            if (value.Length == 0) Preferences.Delete(KeyCurrentLanguage);
            else Preferences.Set(KeyCurrentLanguage, value);

            if (Assets.Instance is { } tables) tables.ReloadData(RaiseChange);
            else RaiseChange();
        }
    }

    /// <summary>
    /// What the player has chosen, or else his device: known from the start, and maybe none that the game speaks.
    /// </summary>
    public static string PlayersLanguage =>
        Preferences.Text(KeyCurrentLanguage, SystemLanguageToISO(SystemLanguage));

    public Language CurrentLanguage => Languages.Find(l => l.iso == CurrentISO);

    public override void Initialize()
    {
        Instance = this;
        foreach (SceneObject template in beforeSceneSpawns) Scenes.KeepAcrossScenes(template.Clone());
    }

    internal static void Reset()
    {
        Instance = null;
        SystemLanguage = NumberOf(CultureInfo.CurrentUICulture);
    }

    private void RaiseChange()
    {
        onPrevChangeLanaguage?.Invoke();
        onChangeLanaguage?.Invoke();
    }
}
