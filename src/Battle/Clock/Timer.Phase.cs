using Engine;

namespace Brix.IdleGame;

public static partial class Timer
{
    /// <summary>
    /// The callbacks of one phase of a step, run as they stand when the phase begins.
    /// PERF: they change in most steps, and a combined delegate is made anew with each change.
    /// </summary>
    private sealed class Phase
    {
        private readonly List<Action> callbacks = [];

        public int Count => callbacks.Count;

        public void Add(Action? callback)
        {
            if (callback is not null) callbacks.Add(callback);
        }

        /// <summary>Takes out the equal callback that was added last.</summary>
        public void Remove(Action? callback)
        {
            if (callbacks.LastIndexOf(callback!) is >= 0 and var index) callbacks.RemoveAt(index);
        }

        public void Clear() => callbacks.Clear();

        public void Run()
        {
            using AsItStood<Action> due = new(callbacks);
            foreach (Action callback in due) callback();
        }
    }
}
