using Engine;

namespace Brix;

/// <summary>
/// Shows the way to the calendar pass, with its countdown, while one is open to the player, and asks the rules for the
/// next when one closes or opens. It runs from the scene's start, also while there is no tab to show yet.
/// </summary>
public sealed class DayPassBtn : Component
{
    private static readonly Wait pause = new Wait.RealSeconds(.1);

    private Conditions unlocking = new(null);
    private Routine? counting, waiting;
    private Action? onHidden;

    public SceneObject? PassBtn { get; private set; }
    public Label? RemainTxt { get; private set; }

    public bool IsShown
    {
        get;
        private set
        {
            field = value;
            if (!PassBtn.Alive()) return;
            if (!value) onHidden?.Invoke();
            PassBtn.Active = value;
        }
    }

    private PathWatch Watch => field ??= new(UpdateDayPass);

    /// <summary>Hands over the tab when its popup is made.</summary>
    public void Attach(SceneObject button, Label remain, Action hidden)
    {
        PassBtn = button;
        RemainTxt = remain;
        onHidden = hidden;
        button.Active = IsShown;
    }

    public void UpdateDayPass(object? _)
    {
        Stop(counting);
        Write("");
        if (!unlocking.Result) IsShown = false;
        else if (DayPass.Record.IsValid) Count();
        else Ask(Count);
    }

    public IEnumerator<Wait?> RemainTime()
    {
        Stop(waiting);
        long closes = DayPass.Entry(DayPass.Current).List("오픈").Long(1);
        IsShown = Web.Timer.Epoch < closes;
        for (long left, shown = 0; (left = closes - Web.Timer.Epoch) > 0;)
        {
            if (left != shown && RemainTxt is { EnabledInHierarchy: true }) Write(RemainText.Left(shown = left));
            yield return null;
        }
        IsShown = false;
        Write(RemainText.Clock(0));

        // The rule takes a pass for closed only after its last second.
        do yield return pause;
        while (Web.Timer.Epoch <= closes);
        Ask(() =>
        {
            if (DayPass.Current >= 0) UpdateDayPass(null);
            else waiting = Run(NextRemain());
        });
    }

    public IEnumerator<Wait?> NextRemain()
    {
        long now = Web.Timer.Epoch;
        long opens = Enumerable.Range(0, DayPass.Passes.Count).Select(id => DayPass.Entry(id))
            .TakeWhile(pass => pass.IsValid)
            .Select(pass => pass.List("오픈").Long(0)).Where(time => time > now).DefaultIfEmpty().Min();
        while (Web.Timer.Epoch <= opens) yield return pause;
        Ask(() =>
        {
            if (DayPass.Current >= 0) UpdateDayPass(null);
        });
    }

    protected override void OnCreated() => unlocking = Conditions.Of(DayPass.Passes.List("조건"));

    protected override void OnStarted() => UpdateDayPass(null);

    protected override void OnEnabled()
    {
        Watch.AddBelow("User", "미션진행", "일일미션");
        unlocking.Listen(UpdateDayPass);
    }

    protected override void OnDisabled()
    {
        Watch.Clear();
        unlocking.StopListening(UpdateDayPass);
    }

    private static void Ask(Action answered) => ApiGateway.Instance!.SendObject("SetDayPassAdd", null, _ => answered());

    private void Count() => counting = Run(RemainTime());

    private void Write(string text) => RemainTxt?.Text = text;
}
