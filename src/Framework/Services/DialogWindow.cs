using Engine;

namespace Brix;

/// <summary>
/// The one dialog of a scene. It shows one request after the other; the scene plays its opening and closing,
/// and calls <see cref="OnFinish"/> when it has closed.
/// </summary>
public sealed partial class DialogWindow : Component
{
    // Asked for while there was no dialog: the next scene's one shows them.
    private static readonly Queue<DialogMessage> early = new();

    private readonly Queue<DialogMessage> messags = new();
    private Action? onConfirm, onYes, onNo, onCancel;
    private Func<bool>? isOver;

    public static DialogWindow? Instance { get; private set; }

    /// <summary>The dialog's place among its siblings: the last one is drawn on top.</summary>
    public static int SiblingIndex
    {
        get => Instance?.Object.SiblingIndex ?? 0;
        set
        {
            if (Instance is { } dialog) dialog.Object.SiblingIndex = value;
        }
    }

    /// <summary>Where the title of requests without one is found.</summary>
    public DataReference defaultTitle { get; set; }
    public SceneEvent<string> onTitle { get; } = new();
    public SceneEvent<string> onMessage { get; } = new();
    public required SceneObject closeButton { get; init; }
    public required SceneObject confirmButton { get; init; }
    public required SceneObject yesButton { get; init; }
    public required SceneObject noButton { get; init; }
    public SceneEvent onOpen { get; } = new();
    public SceneEvent onClose { get; } = new();

    /// <summary>Whether another request follows the one on screen.</summary>
    public bool HasNext => messags.Count > 0;

    /// <summary>The buttons of the request on screen.</summary>
    public DialogFlag Flag { get; private set; }

    /// <summary>Whether a yes to it takes something from the player.</summary>
    public bool Costs { get; private set; }

    /// <summary>
    /// Shows the request, after those that came before it. Without a dialog it waits for the next one.
    /// </summary>
    public static void Show(DialogMessage message)
    {
        if (Instance is { } dialog) dialog.ShowWindow(message);
        else early.Enqueue(message);
    }

    public void ShowWindow(DialogMessage message)
    {
        if (Object.Active || HasNext) messags.Enqueue(message);
        else ShowMessage(message);
    }

    public void ShowMessage(DialogMessage message)
    {
        Object.Active = true;
        Object.ToFront();
        (Flag, Costs, isOver) = (message.flag, message.costs, message.isOver);
        onTitle.Raise((message.title is "" ? defaultTitle.Value?.ToString() : message.title) ?? "");
        onMessage.Raise(message.message ?? "");

        onConfirm = message.onConfirm;
        onYes = message.onYes;
        onNo = Has(DialogFlag.Quit)
            ? SceneLoop.Current.AskToEnd
            : Has(DialogFlag.Cancel) ? message.onCancel : message.onNo;
        onCancel = message.onCancel;
        confirmButton.Active = Has(DialogFlag.Confirm);
        closeButton.Active = Has(DialogFlag.Close);
        yesButton.Active = Has(DialogFlag.Yes);
        noButton.Active = Has(DialogFlag.No | DialogFlag.Cancel | DialogFlag.Quit);

        message.onShow?.Invoke(this);
        if (message.onClose is { } closed) onClose.AddOnce(() => closed(this));
        onOpen.Raise();
    }

    public void OnConfirm() => Answer(onConfirm);
    public void OnYes() => Answer(onYes);
    public void OnNo() => Answer(onNo);
    public void OnCancel() => Answer(onCancel);

    /// <summary>The dialog has closed: the next request takes its place, or it goes.</summary>
    public void OnFinish()
    {
        if (messags.TryDequeue(out DialogMessage next)) ShowMessage(next);
        else Object.Active = false;
    }

    protected override void OnCreated()
    {
        Instance = this;
        Object.Active = false;
        if (early.Count == 0) return;
        while (early.TryDequeue(out DialogMessage message)) messags.Enqueue(message);
        // The rest of the scene comes to life first.
        SceneLoop.Current.Post(() =>
        {
            if (Alive && !Object.Active) OnFinish();
        });
    }

    protected override void OnFrame(float delta)
    {
        if (isOver?.Invoke() == true) Answer(null);
    }

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
        messags.Clear();
    }

    internal static void Reset()
    {
        Instance = null;
        early.Clear();
    }

    private bool Has(DialogFlag any) => (Flag & any) != 0;

    /// <summary>A failing answer must not leave the player before a dialog that never closes.</summary>
    private void Answer(Action? action)
    {
        isOver = null;
        try { action?.Invoke(); }
        finally { onClose.Raise(); }
    }
}
