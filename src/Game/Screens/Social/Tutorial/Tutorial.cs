using Brix.Server;
using Engine;

namespace Brix.Q5;

/// <summary>
/// Opens the tutorials' windows by their ids, and puts their cursor on the control that the player is to use.
/// </summary>
public sealed class Tutorial : AddressableSpawn
{
    /// <summary>The last tutorial, whose end brings a gift.</summary>
    public const string Last = "승급";

    /// <summary>Where below "Setting" the id of the open window stands.</summary>
    internal const string OpenKey = "튜토리얼";

    private TutorialWindow? currentWindow;

    /// <summary>One tutorial: the control that ends it, and what happens on its way.</summary>
    public sealed class Item(string id)
    {
        public string id { get; } = id;
        public Selectable? interaction { get; set; }
        public SceneEvent onOpen { get; } = new();
        public SceneEvent onAction { get; } = new();
        public SceneEvent onFinish { get; } = new();
    }

    public static Tutorial? Instance { get; private set; }

    public static bool IsOpen => Instance?.currentWindow is { Alive: true, Initialized: true };

    public static bool IsComplete => Player.HasMask(BlackboardNet.UserMask.튜토리얼완료);

    public AssetReference cursor { get; set; }
    public List<Item> items { get; } = [];

    /// <summary>An id that is not among the items opens nothing.</summary>
    public void Action(string id)
    {
        if (id == Last && IsComplete || items.Find(known => known.id == id) is not { } item) return;
        Data.Root.Dictionary("Setting", true)[OpenKey] = id;
        DictionaryReader table = Data.Root.Dictionary("Tutorial", true).Dictionary(id, false);
        currentWindow = SpawnObject(table.Int("Asset")).Get<TutorialWindow>()!;
        currentWindow.Action(item, table);
        item.onOpen.Raise();
        currentWindow.onRelease.Add(item.onFinish.Raise);
    }

    /// <summary>
    /// The cursor is drawn with the window, which takes all presses: it passes its own on to the control.
    /// </summary>
    public void TutorialCursor(SceneObject target)
    {
        if (!IsOpen || !target.Alive) return;
        SceneObject mark = cursor.Instantiate(currentWindow!.Object);
        mark.SiblingIndex = 1; // over what takes the presses, under the words
        mark.Get<StaysOn>()!.Target = target.Rect;
        mark.Add<DotAbove>().Control = target;
        Button button = mark.Get<Button>()!;
        button.Clicked.AddOnceListener(() =>
        {
            if (target.Get<Selectable>() is Button pressed) pressed.Click();
            else if (target.Get<Selectable>() is Toggle toggle) toggle.IsOn = !toggle.IsOn;
        });
        BrixObject life = mark.Get<BrixObject>()!;
        life.Initialize();
        life.BindReleased(_ => mark.Destroy());
    }

    /// <summary>At the end of the frame, when the control has found its place.</summary>
    public void TutorialCursorDelay(SceneObject target) =>
        BehaviourManager.AddEvent(BehaviourManager.Mode.EndOfFrame, _ => TutorialCursor(target), once: true);

    public void SetTutorialTrigger(Button button, string id) => button.Clicked.AddOnceListener(() => Action(id));

    public void SetTutorialTrigger(Toggle toggle, string id) => toggle.Changed.AddOnceListener(_ => Action(id));

    public void OnTutorialComplete() => Press.Send("TutorialComplete");

    internal static void Reset() => Instance = null;

    protected override void OnCreated() => Instance = this;

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (Instance == this) Instance = null;
    }
}
