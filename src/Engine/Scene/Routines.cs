namespace Engine;

/// <summary>The waiting routines, by the moment of the frame that wakes them.</summary>
internal static class Routines
{
    private static readonly List<Routine> Frame = [], Step = [], EndOfFrame = [], Running = [];

    public static void Queue(Routine routine, Wait? wait) => (wait switch
    {
        Wait.StepWait => Step,
        Wait.EndOfFrameWait => EndOfFrame,
        _ => Frame,
    }).Add(routine);

    public static void RunFrame() => Run(Frame);
    public static void RunStep() => Run(Step);
    public static void RunEndOfFrame() => Run(EndOfFrame);

    public static void Reset()
    {
        foreach (List<Routine> list in (ReadOnlySpan<List<Routine>>)[Frame, Step, EndOfFrame, Running]) list.Clear();
    }

    private static void Run(List<Routine> list)
    {
        if (list.Count == 0) return;
        Running.AddRange(list);
        list.Clear();
        foreach (Routine routine in Running)
        {
            if (routine.Done) continue;
            if (routine.IsDue) routine.Advance();
            else list.Add(routine);
        }
        Running.Clear();
    }
}
