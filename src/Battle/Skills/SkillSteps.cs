using Engine;

namespace Brix.IdleGame;

/// <summary>
/// The timed work of a skill, in the clock's first phase. A failure is logged and costs only the skill.
/// </summary>
internal sealed class SkillSteps
{
    private readonly Action run;
    private Timer.Updator updator;
    private Action? step, giveUp;
    private SceneObject? at;

    public SkillSteps() => run = Run;

    public bool IsActive => updator.IsActive;

    /// <summary>Takes the place of the work that runs already.</summary>
    /// <param name="giveUp">Ends what a failed step leaves behind.</param>
    public void Start(SceneObject at, Action step, Action giveUp)
    {
        this.at = at;
        this.step = step;
        this.giveUp = giveUp;
        updator.Start(run);
    }

    /// <summary>Calls back on the first step that reaches the time.</summary>
    public void After(SceneObject at, float seconds, Action end)
    {
        float time = 0;
        Start(at, () =>
        {
            time += Clock.FixedStep;
            if (time < seconds) return;
            Stop();
            end();
        }, Stop);
    }

    public void Stop() => updator.Stop();

    private void Run()
    {
        // The clock runs its list as it stood when the step began.
        if (!IsActive) return;
        if (!at.Alive())
        {
            Stop();
            return;
        }
        try
        {
            step!();
        }
        catch (Exception fault)
        {
            Log.Error(fault, at);
            Stop();
            giveUp!();
        }
    }
}
