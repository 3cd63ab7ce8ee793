using Engine;

namespace Brix;

/// <summary>Counts down to the end of the shown quest's auto-run. Its button shortens the wait, then claims.</summary>
public sealed class QuestPreform : Component
{
    private Routine? preforming;

    public required Label time { get; init; }

    /// <summary>Whether the run has ended.</summary>
    public SceneEvent<bool> onCompleted { get; } = new();

    /// <summary>The claim was sent.</summary>
    public SceneEvent onFinish { get; } = new();

    private static long Left => QuestInfo.UserQuestInfo.Long(QuestItem.RunEnd) - Web.Timer.Epoch;

    public void Do()
    {
        int quest = QuestInfo.QuestItem!.chapter;
        if (preforming is not null) Q5.FastForward.ShowFastForward($"User/퀘스트레벨/{quest}/{QuestItem.RunEnd}");
        else Press.Send("QuestPreformFinish", quest, refresh: onFinish.Raise);
    }

    public IEnumerator<Wait?> Preforming()
    {
        for (long left = Left; left > 0; left = Left)
        {
            time.Text = RemainText.Countdown(left, days: true);
            while (Left == left) yield return null;
        }

        preforming = null;
        onCompleted.Raise(true);
    }

    protected override void OnEnabled()
    {
        bool ended = Left <= 0;
        onCompleted.Raise(ended);
        if (!ended) preforming = Run(Preforming());
    }

    protected override void OnDisabled()
    {
        Stop(preforming);
        preforming = null;
    }
}
