namespace Engine;

public abstract partial class Component
{
    private List<Routine>? routines;

    /// <summary>
    /// Runs an iterator over the coming frames; its first stretch runs inside this call.
    /// It ends when the object is switched off or destroyed, not with the component's own switch.
    /// </summary>
    public Routine Run(IEnumerator<Wait?> steps, string name = "")
    {
        if (!Alive) throw Object is null ? NotAdded() : Destroyed("given a routine");
        if (!Object.ActiveInHierarchy)
            throw new InvalidOperationException(
                $"{this} cannot run a routine while its object is not active. Activate the object first.");
        Routine routine = new(this, steps, name);
        (routines ??= []).Add(routine);
        routine.Advance();
        return routine;
    }

    /// <summary>Ends a routine. Stopping none, or one that has ended, does nothing.</summary>
    public void Stop(Routine? routine) => routine?.Stop();

    /// <summary>Ends the component's routines of that name.</summary>
    public void Stop(string name)
    {
        for (int i = (routines?.Count ?? 0) - 1; i >= 0; i--)
            if (i < routines!.Count && routines[i].Name == name) routines[i].Stop();
    }

    internal void Forget(Routine routine) => routines?.Remove(routine);

    internal void EndRoutines()
    {
        while (routines is { Count: > 0 }) routines[^1].Stop();
    }
}
