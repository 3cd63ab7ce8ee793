using Engine;

namespace Brix;

/// <summary>
/// The banner that tells of a new quest, dungeon, building level or hat, one after the other, and leads there.
/// </summary>
public sealed partial class AlramPopup : Component
{
    private static AlramPopup? instance;

    private readonly Queue<Popup> list = new();
    private SceneObject frame = null!;

    /// <param name="sprite">The picture's key, for a banner without an <paramref name="image"/>.</param>
    public readonly record struct Popup(Action? action, string text, string sprite, Sprite? image = null)
    {
        /// <param name="words">Gives the text, and gives it again when the language has changed.</param>
        public Popup(Action? action, Func<string> words, string sprite)
            : this(action, words(), sprite) => Words = words;

        public string Text => Words?.Invoke() ?? text;

        private Func<string>? Words { get; }
    }

    /// <summary>Whether the player stands before what a banner would lead him to.</summary>
    public Predicate<Popup> IsSettled { get; set; } = _ => false;

    public required SpriteSerialize sprite { get; init; }
    public required Label text { get; init; }
    public required Button action { get; init; }
    public List<Alram> alrams { get; init; } = [];
    public List<Progress> progress { get; init; } = [];

    /// <summary>The banners that are not closed yet, the shown one among them.</summary>
    public int Count => list.Count;

    public Popup? Shown => list.TryPeek(out Popup first) ? first : null;

    /// <param name="words">Gives the text, and gives it again when the language has changed.</param>
    public static void Show(Func<string> words, Sprite? sprite, Action? action) =>
        instance?.OpenAlram(new(action, words, "") { image = sprite });

    public void OpenAlram(Popup popup)
    {
        if (IsSettled(popup)) return;
        list.Enqueue(popup);
        if (list.Count == 1) ActiveAlram(popup);
    }

    public void ActiveAlram(Popup popup)
    {
        frame.Active = true;
        action.Interactable = popup.action is not null;
        action.Clicked.ClearAdded();
        if (popup.action is { } lead) action.Clicked.AddOnceListener(lead);
        text.Text = popup.Text;
        if (popup.image is null) sprite.Sprite = popup.sprite;
        else sprite.Image.Sprite = popup.image;
    }

    /// <summary>Goes on to the next banner. Hiding the last one is left to the scene.</summary>
    public void CloseAlram()
    {
        list.TryDequeue(out _);
        if (list.TryPeek(out Popup next)) ActiveAlram(next);
    }

    /// <summary>Takes banners away that have done their work, waiting or shown, and hides the last.</summary>
    public void Withdraw(Predicate<Popup> done)
    {
        Popup[] kept = [.. list.Where(popup => !done(popup))];
        list.Clear();
        frame.Active = false;
        foreach (Popup popup in kept) OpenAlram(popup);
    }

    protected override void OnCreated()
    {
        instance ??= this;
        frame = Object.Find("Frame")
            ?? throw new InvalidOperationException($"{this} needs a child \"Frame\" that holds the banner.");
        frame.Active = false;
    }

    protected override void OnEnabled()
    {
        foreach (Alram watcher in alrams) watcher.Enable(OpenAlram);
        foreach (Progress watcher in progress) watcher.Enable(OpenAlram);
        Setup.Instance?.onChangeLanaguage += Translate;
    }

    protected override void OnDisabled()
    {
        Setup.Instance?.onChangeLanaguage -= Translate;
        list.Clear();
        if (frame.Alive) frame.Active = false;
        foreach (Alram watcher in alrams) watcher.Disable();
        foreach (Progress watcher in progress) watcher.Disable();
    }

    protected override void OnDestroyed()
    {
        if (instance == this) instance = null;
    }

    internal static void Reset() => instance = null;

    private void Translate()
    {
        if (Shown is { } shown) text.Text = shown.Text;
    }
}
