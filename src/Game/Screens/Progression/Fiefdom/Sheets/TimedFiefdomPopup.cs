using Brix.Kit;
using Engine;

namespace Brix.UI;

/// <summary>
/// The sheet of a building that works for a while.
/// Its one button starts the <see cref="Job"/>, opens the time skip while that runs, and collects it.
/// </summary>
public abstract class TimedFiefdomPopup : BaseFiefdomPopup
{
    public required Button Btn { get; init; }
    public required Label BtnTxt { get; init; }
    public required Label TimerTxt { get; init; }
    public required Image CostIcon { get; init; }
    public required CostWatch Costs { get; init; }

    public SceneEvent<Job> onJob { get; } = new();

    public Job Job { get; private set; }

    /// <summary>When the pending job is done; 0 while there is none.</summary>
    public long UserRemain => Job.End;

    /// <summary>The time skip has closed. Nothing is left to do, for what it changed was announced.</summary>
    public void OnFinish(long remain)
    {
    }

    /// <summary>What the button does.</summary>
    public abstract void Work();

    protected void Show(Job job, Label duration, Label cost, Label count)
    {
        Job = job;
        bool running = job.IsRunning, done = job.IsPending && !running;
        duration.Text = RemainText.GetRemain(job.Seconds);
        cost.Text = $"{job.Cost.Amount:N0}";
        // Red would promise that it can be started once the price is there.
        cost.Color = job.IsPending || job.IsUsedUp || job.Cost.IsHeld ? Look.Color.TextMain : Look.Color.Bad;
        CostIcon.Sprite = ItemLook.Of(job.Cost.Goods).Icon;
        count.Text = done ? Words.Of("키워드/완료") : $"{job.Limit - job.Made}/{job.Limit}";
        TimerTxt.Object.Active = running;
        count.Object.Active = !running;
        BtnTxt.Text = done ? Words.Of("키워드/받기") : FiefdomParts.Word(running ? "빨리감기" : "시작/" + Key);
        Btn.Interactable = job.IsPending || job.CanStart;
        Costs.Follow(job.Cost);
        onJob.Raise(job);
    }

    /// <param name="end">The record's key for the end of the job.</param>
    protected void Advance(string end, string startRule, string finishRule)
    {
        UpdateFiefdom(null);
        bool collects = Job.IsPending;
        if (Job.IsRunning) Q5.FastForward.ShowFastForward(Estate.PathOf(Key, end), OnFinish);
        else if (Press.Send(collects ? finishRule : startRule)) Swell.Play(Icon.Object, collects ? "reward" : "coins");
    }
}
