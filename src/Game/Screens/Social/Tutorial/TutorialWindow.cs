using Engine;
using BattleTimer = Brix.IdleGame.Timer;

namespace Brix.Q5;

/// <summary>
/// One tutorial on the screen: its lines one after the other, and with the last the control that ends it.
/// </summary>
public sealed class TutorialWindow : BrixObject
{
    private Tutorial.Item item = null!;
    private DictionaryReader table;
    private Selectable? control;
    private int text;
    private bool holdsClock;

    public SceneEvent<string> onText { get; } = new();

    /// <summary>The control waits to be used.</summary>
    public SceneEvent onStartAction { get; } = new();

    /// <summary>The last line points at no control, but asks for something on the screen behind it.</summary>
    public SceneEvent onInvitation { get; } = new();

    public string id => item.id;

    /// <summary>None where the tutorial has a single text.</summary>
    private ListReader Lines => table.List("Text");

    public void Action(Tutorial.Item item, DictionaryReader table)
    {
        this.item = item;
        this.table = table;
        // A count, for a network that recovers starts a clock that was only stopped.
        holdsClock = table.Bool("정지");
        if (holdsClock) BattleTimer.PauseCount++;
        UpdateText();
    }

    public void NextText()
    {
        if (text >= Lines.Count) Release();
        else UpdateText();
    }

    public override void Release()
    {
        Data.Root.Dictionary("Setting", true).Remove(Tutorial.OpenKey);
        LetFight();
        (control as Button)?.Clicked.Remove(Release);
        (control as Toggle)?.Changed.Remove(OnToggled);
        base.Release();
    }

    protected override void OnLateFrame(float delta)
    {
        // The fight stands for a reader.
        if (!Arrivals.IsAttended) LetFight();
    }

    private void LetFight()
    {
        if (holdsClock) BattleTimer.PauseCount--;
        holdsClock = false;
    }

    private void UpdateText()
    {
        onText.Raise((Lines.IsValid ? Lines.String(text++, "") : table.String("Text", "")) ?? "");
        if (text >= Lines.Count) StartAction();
    }

    private void StartAction()
    {
        item.onAction.Raise();
        control = item.interaction;
        if (control is Button button) button.Clicked.Add(Release);
        else if (control is Toggle toggle) toggle.Changed.Add(OnToggled);
        (control is Button or Toggle ? onStartAction : onInvitation).Raise();
    }

    private void OnToggled(bool on) => Release();
}
