using System.Reflection;
using Brix;
using Engine;

namespace Game.Tests.World;

/// <summary>All that the running game holds on to, counted by walking from its static fields.</summary>
internal readonly record struct Census(long Kilobytes, int SceneObjects, int Listeners, int DataNodes)
{
    private const BindingFlags Any = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Assembly[] game =
    [
        .. new[] { typeof(Data), typeof(SceneObject), typeof(BrixObject), typeof(BlackboardQ5), typeof(Player) }
            .Select(t => t.Assembly),
    ];

    public static Census Take()
    {
        long kilobytes = GC.GetTotalMemory(forceFullCollection: true) / 1024;
        HashSet<object> held = Walk();
        return new(
            kilobytes,
            held.Count(thing => thing is SceneObject),
            held.Count(thing => thing is Delegate { HasSingleTarget: true }),
            held.Count(thing => thing is DictionaryObject or ListObject));
    }

    private static HashSet<object> Walk()
    {
        HashSet<object> seen = new(ReferenceEqualityComparer.Instance);
        Stack<object?> open = new(game
            .SelectMany(assembly => assembly.GetTypes())
            .Where(type => !type.ContainsGenericParameters && !type.IsEnum)
            .SelectMany(type => type.GetFields(Any | BindingFlags.Static))
            .Where(MayHold)
            .Select(field => field.GetValue(null)));
        while (open.TryPop(out object? thing))
        {
            if (thing is null or string or MemberInfo or Assembly or Session.SteppedTransport or GamePlay) continue;
            if (!seen.Add(thing)) continue;
            foreach (object? held in HeldBy(thing)) open.Push(held);
        }
        return seen;
    }

    private static IEnumerable<object?> HeldBy(object thing)
    {
        if (thing is Delegate call) return call.HasSingleTarget ? [call.Target] : call.GetInvocationList();
        if (thing is Array array) return array.GetType().GetElementType()!.IsPrimitive ? [] : array.Cast<object?>();
        List<object?> held = [];
        for (Type? type = thing.GetType(); type is not null; type = type.BaseType)
            held.AddRange(type.GetFields(Any | BindingFlags.Instance).Where(MayHold).Select(field => field.GetValue(thing)));
        return held;
    }

    private static bool MayHold(FieldInfo field) =>
        field.FieldType is { IsPrimitive: false, IsEnum: false, IsPointer: false, IsFunctionPointer: false, IsByRefLike: false };
}
