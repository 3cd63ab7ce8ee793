using Engine;

namespace Brix;

public static partial class ScenarioCommand
{
    private const string CutsceneData = "Cutscene";

    /// <summary>Timelines that hold their last frame and were skipped.</summary>
    private static readonly List<Cutscene> skipped = [];

    /// <summary>Starts the timeline that waits for the screen to be covered.</summary>
    private static Action? coming;
    private static bool hiding;

    /// <summary>The timeline that plays, or holds its last frame.</summary>
    public static Cutscene? timeline { get; private set; }

    /// <summary>Takes away all that timelines have brought.</summary>
    public static void ReleaseTimeline()
    {
        Leave();
        foreach (Cutscene held in skipped) Drop(held);
        skipped.Clear();
        Drop(timeline);
        timeline = null;
    }

    /// <summary>Ends the timeline now. False when none was playing.</summary>
    internal static bool SkipTimeline()
    {
        if (timeline is not { } playing)
        {
            Leave();
            return false;
        }
        playing.Stop();
        if (timeline is not null) skipped.Add(playing);
        timeline = null;
        return true;
    }

    private static void PlayTimeline(string address, Action finish)
    {
        if (!Runner.EnableTimeline)
        {
            finish();
            return;
        }
        if (!Loadables.Has(address)) throw new InvalidDataException($"There is no timeline \"{address}\".");
        Data.Root[CutsceneData] = Runner.table;
        if (!hiding) HideCanvas.Instance?.Hide();
        hiding = true;
        // Queued first: the screen may be covered already, and answer within the event.
        Runner.FadeInCutscene += coming = () => StartTimeline(address, finish);
        Runner.onCutscene.Raise(true);
    }

    private static void StartTimeline(string address, Action finish)
    {
        coming = null;
        Drop(timeline);
        Cutscene? playing = timeline = Instantiate(address);
        bool holds = playing?.director.End == TimelineEnd.Hold;
        if (playing is null) Finished();
        else playing.onTimelineFinished.AddOnce(Finished);
        if (!holds) Scenario.OnEndSequence += ReleaseTimeline;

        void Finished()
        {
            if (timeline != playing || BehaviourManager.ApplicationQuit) return;
            if (!holds)
            {
                Drop(playing);
                timeline = null;
            }
            Leave();
            Runner.FadeInCutscene += finish;
            Runner.onCutscene.Raise(false);
        }
    }

    /// <summary>This happens inside a fade, which must go on whatever is wrong with the timeline.</summary>
    private static Cutscene? Instantiate(string address)
    {
        try
        {
            SceneObject made = new AssetReference(address).Instantiate();
            if (made.Get<Cutscene>() is { director: not null } cutscene) return cutscene;
            made.Destroy();
            Log.Error($"The asset \"{address}\" is no cut scene.");
        }
        catch (Exception fault)
        {
            Log.Error(fault);
        }
        return null;
    }

    private static void Leave()
    {
        Scenario.Instance?.FadeInCutscene -= coming;
        Data.Root.Remove(CutsceneData);
        if (hiding) HideCanvas.Instance?.Show();
        coming = null;
        hiding = false;
    }

    private static void Drop(Cutscene? cutscene)
    {
        if (!cutscene.Alive()) return;
        // Switched off, it gives the camera back at once.
        cutscene.Object.Active = false;
        cutscene.Object.Destroy();
    }
}
