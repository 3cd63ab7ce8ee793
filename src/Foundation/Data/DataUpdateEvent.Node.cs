using System.Buffers;
using System.Collections;

namespace Brix;

public static partial class DataUpdateEvent
{
    /// <summary>
    /// The listeners of one key path. Nodes without listeners and children are pruned, so that announcements skip dead
    /// branches.
    /// </summary>
    private sealed class Node(Node? parent, string name)
    {
        private Dictionary<string, Node>? children;
        private Node? lastFound;

        // Replaced as a whole, never changed: a running pass keeps the listeners it began with.
        private Action<object?>[]? actions;

        private string Name => name;
        private Node? Parent => parent;

        public bool HasListeners => actions is not null;

        public int ListenerCount => (actions?.Length ?? 0) + (children?.Values.Sum(child => child.ListenerCount) ?? 0);

        public Node? Child(string key)
        {
            // PERF: the same few paths are announced again and again.
            if (lastFound is not null && lastFound.Name == key) return lastFound;
            return lastFound = children?.GetValueOrDefault(key);
        }

        public Node ChildOrNew(string key)
        {
            children ??= [];
            if (!children.TryGetValue(key, out Node? child)) children.Add(key, child = new(this, key));
            return child;
        }

        public void Add(Action<object?> action) => actions = [.. actions ?? [], action];

        public void Remove(Action<object?> action)
        {
            int index = actions is null ? -1 : Array.IndexOf(actions, action);
            if (index < 0) return;
            actions = actions!.Length == 1 ? null : [.. actions[..index], .. actions[(index + 1)..]];
            for (Node node = this; node is { actions: null, children: null, Parent: { } above }; node = above)
                above.Drop(node);
        }

        private void Drop(Node child)
        {
            lastFound = null;
            children!.Remove(child.Name);
            if (children.Count == 0) children = null;
        }

        /// <summary>Hands a changed value to the listeners here, then its parts to those below.</summary>
        public void Deliver(object? value)
        {
            Call(value, newestFirst: false);
            if (children is null) return;
            switch (value)
            {
                case DictionaryObject dictionary: DeliverParts(dictionary.GetEnumerator()); break;
                case IDictionary dictionary: DeliverParts(TextKeys(dictionary)); break;
                case IList list: DeliverElements(list); break;
            }
        }

        public void CallNewestFirst(object? value) => Call(value, newestFirst: true);

        private void Call(object? value, bool newestFirst)
        {
            Action<object?>[]? calls = actions;
            for (int i = 0; i < calls?.Length; i++)
            {
                Action<object?> call = calls[newestFirst ? calls.Length - 1 - i : i];
                if (actions == calls || (actions is not null && Array.IndexOf(actions, call) >= 0)) call(value);
            }
        }

        // The parts are gathered before the first call: listeners may write into the very
        // dictionary that is handed out.
        // PERF: generic, so that a node's own enumerator is not boxed.
        private void DeliverParts<T>(T entries) where T : IEnumerator<KeyValuePair<string, object?>>
        {
            int count = 0;
            (Node Node, object? Value)[] parts = ArrayPool<(Node, object?)>.Shared.Rent(children!.Count);
            try
            {
                while (entries.MoveNext())
                {
                    (string key, object? value) = entries.Current;
                    if (children.TryGetValue(key, out Node? child)) parts[count++] = (child, value);
                }
                for (int i = 0; i < count; i++) parts[i].Node.Deliver(parts[i].Value);
            }
            finally
            {
                ArrayPool<(Node, object?)>.Shared.Return(parts, clearArray: true);
            }
        }

        private void DeliverElements(IList list)
        {
            Span<char> digits = stackalloc char[10];
            for (int i = 0; i < list.Count && children is not null; i++)
            {
                i.TryFormat(digits, out int length);
                if (children.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(digits[..length], out Node? child))
                    child.Deliver(list[i]);
            }
        }

        private static IEnumerator<KeyValuePair<string, object?>> TextKeys(IDictionary dictionary)
        {
            foreach (DictionaryEntry entry in dictionary)
                if (entry.Key is string key) yield return new(key, entry.Value);
        }
    }
}
