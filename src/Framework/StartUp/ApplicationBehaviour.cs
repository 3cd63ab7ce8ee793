using Engine;

namespace Brix;

/// <summary>
/// Base of the game's application object: the back key asks whether to quit, scenes react to the language,
/// and the store can be asked for its review prompt and its page.
/// </summary>
public class ApplicationBehaviour : Component
{
    [Flags]
    public enum Flags { QuitToBackkey = 16 }

    /// <summary>What the scene does when it starts in a language.</summary>
    public readonly record struct Language(string iso, SceneEvent onCurrent);

    private bool followsLanguage;

    public Flags flags { get; set; }

    /// <summary>Where the question is found that the back key asks.</summary>
    public DataReference quitText { get; set; }

    /// <summary>What quitting costs now, said below the question; none if it costs nothing.</summary>
    public Func<string?>? QuitCost { get; init; }

    /// <summary>Whether something is open, though it may not be closed now. Then the back key asks nothing.</summary>
    public Func<bool>? IsBusy { get; set; }

    public SceneEvent onChangeLanguge { get; } = new();
    public List<Language> languages { get; set; } = [];

    public void OnOpenReview()
    {
        Log.Info("인앱리뷰 호출");
        AndroidReview();
    }

    public static void AndroidReview()
    {
        Log.Info("Review ");
        IReviewService store = DeviceServices.Reviews;
        store.Request((error, review) =>
        {
            Log.Info($"Error :{error}");
            if (error == ReviewError.NoError) store.Launch(review);
        });
    }

    public void OpenMarketUrl() => DeviceServices.Urls.Open(Initialization.instance?.AppStore.marketUrl ?? "");

    protected override void OnStarted()
    {
        if (onChangeLanguge.HasBound && Setup.Instance is { } setup)
        {
            followsLanguage = true;
            setup.onChangeLanaguage += onChangeLanguge.Raise;
        }
        // Without the question there is nothing to do each frame.
        if (!AsksToQuit) Enabled = false;
        if (Setup.Instance is { } current) languages.Find(l => l.iso == current.CurrentISO).onCurrent?.Raise();
    }

    protected override void OnFrame(float delta)
    {
        if (!AsksToQuit || !Input.BackReleased || BackKey.Exists || BackKey.HasJustGone || IsBusy?.Invoke() == true)
            return;
        string question = quitText.Get("Quit?");
        if (QuitCost?.Invoke() is { } cost) question += '\n' + cost;
        DialogWindow.Show(
            new("", question, DialogFlag.Close | DialogFlag.Yes | DialogFlag.No)
            {
                onYes = SceneLoop.Current.AskToEnd,
                // Whoever pressed Escape once too often goes on with Enter.
                costs = true,
            });
    }

    protected override void OnDestroyed()
    {
        if (followsLanguage && !BehaviourManager.ApplicationQuit && Setup.Instance is { } setup)
            setup.onChangeLanaguage -= onChangeLanguge.Raise;
    }

    private bool AsksToQuit => (flags & Flags.QuitToBackkey) != 0;
}
