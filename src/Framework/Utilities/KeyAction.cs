/*
 * Runs events by name along two routes: Action and ActionStartWith search this component's own
 * list, while Do looks in the static map. Global components add their entries to that map when
 * enabled and take them out when disabled.
 */
using System.Globalization;
using Engine;

namespace Brix;

/// <summary>Events that run by their name, on one object or, when global, from anywhere.</summary>
public class KeyAction : Component
{
    public readonly record struct Key(string name, SceneEvent onEvent)
    {
        /// <summary>An entry whose event has this one listener bound.</summary>
        public static Key Of(string name, Action does)
        {
            SceneEvent onEvent = new();
            onEvent.Bind(does);
            return new(name, onEvent);
        }
    }

    public static Dictionary<string, Action> KeyActions { get; } = [];

    /// <summary>
    /// Read on enabling and again on disabling, so it has to keep its value in between, or entries
    /// aren't matched up.
    /// </summary>
    public bool global { get; set; }
    public List<Key> keyActions { get; set; } = [];

    public static void Do(string key)
    {
        if (KeyActions.TryGetValue(key, out Action? action)) action();
    }

    public void GlobalAction(string key) => Do(key);

    public void Action(string key) => Raise(name => name == key);

    /// <summary>Runs the first entry whose name the key begins with.</summary>
    public void ActionStartWith(string key) =>
        Raise(name => key.StartsWith(name, ignoreCase: false, CultureInfo.CurrentCulture));

    protected override void OnEnabled()
    {
        if (!global) return;
        // A new name starts from null, and null plus a delegate is that delegate; a name already
        // there gets a chain that runs them all.
        foreach (Key entry in keyActions)
            KeyActions[entry.name] = KeyActions.GetValueOrDefault(entry.name) + entry.onEvent.Raise;
    }

    protected override void OnDisabled()
    {
        if (!global) return;
        foreach (Key entry in keyActions)
        {
            if (!KeyActions.TryGetValue(entry.name, out Action? chain)) continue;
            // Delegates are equal by target and method, so a newly made one removes the one added
            // earlier. Taking the last from a chain gives null, and the name goes too.
            if (chain - entry.onEvent.Raise is { } rest) KeyActions[entry.name] = rest;
            else KeyActions.Remove(entry.name);
        }
    }

    private void Raise(Predicate<string> meant)
    {
        // List order decides: with "Open" before "OpenDoor", ActionStartWith("OpenDoor") runs
        // "Open". No match runs nothing.
        int found = keyActions.FindIndex(entry => meant(entry.name));
        if (found >= 0) keyActions[found].onEvent.Raise();
    }
}
