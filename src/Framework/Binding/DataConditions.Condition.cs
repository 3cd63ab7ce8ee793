/*
 * Joins several data conditions into one answer and raises events with it. Enable puts the
 * object's name into the conditions, may start listening for data changes, and tells the first
 * answer; Result tells again only when the answer has turned. Disable undoes what Enable did, and
 * both do nothing when called twice in a row.
 */
using Engine;

namespace Brix;

public sealed partial class DataConditions
{
    [Flags]
    public enum ConditionFlags
    {
        /// <summary>One that holds is enough; otherwise all must.</summary>
        Or = 1,
        /// <summary>
        /// Has Enable listen to the keys of its conditions; without it nothing here calls Result
        /// when data changes.
        /// </summary>
        데이터_변경감지 = 2,
    }

    /// <summary>An event for one of the two results.</summary>
    public readonly record struct ConditionEvent(ConditionEvent.Result result, SceneEvent onEvent)
    {
        public enum Result { True, False }
    }

    /// <summary>Conditions that hold together or not.</summary>
    public sealed class Condition(ConditionFlags flags, DataCondition[] conditions, params ConditionEvent[] events)
    {
        private const string NameKey = "{Name}";

        // Copies, for each group puts its own name into them.
        private readonly DataCondition[] conditions = Array.ConvertAll(conditions, condition => condition.Copy());
        private bool result, enabled;

        /// <summary>Raised when the group is enabled and whenever the answer changes.</summary>
        public SceneEvent<bool> onResult { get; } = new();

        public bool True
        {
            get
            {
                // The first condition equal to this value settles the answer. With Or, one true
                // gives true; without it, one false gives false. An empty group is therefore false
                // with Or and true without.
                bool any = flags.HasFlag(ConditionFlags.Or);
                foreach (DataCondition condition in conditions)
                    if (condition.True == any) return any;
                return !any;
            }
        }

        public void Enable(string name)
        {
            if (enabled) return;
            enabled = true;
            foreach (DataCondition condition in conditions)
            {
                condition.Replace(NameKey, name);
                // Keys are read after Replace here and before Restore in Disable, so adding and
                // removing both see them with the name in place.
                if (flags.HasFlag(ConditionFlags.데이터_변경감지)) DataUpdateEvent.Add(Result, condition.DesData.Keys ?? []);
            }
            result = True;
            Tell();
        }

        public void Disable()
        {
            if (!enabled) return;
            enabled = false;
            foreach (DataCondition condition in conditions)
            {
                if (flags.HasFlag(ConditionFlags.데이터_변경감지))
                    DataUpdateEvent.Remove(Result, condition.DesData.Keys ?? []);
                condition.Restore();
            }
        }

        /// <summary>The data may have changed.</summary>
        public void Result(object? value)
        {
            if (True == result) return;
            // Stored before the events are raised, so a handler that leads back here compares with
            // the new answer.
            result = !result;
            Tell();
        }

        private void Tell()
        {
            onResult.Raise(result);
            ConditionEvent.Result wanted = result ? ConditionEvent.Result.True : ConditionEvent.Result.False;
            // Raises only the first event set for this result; with none, Find gives a default
            // whose onEvent is null.
            Array.Find(events, e => e.result == wanted).onEvent?.Raise();
        }
    }
}
