/*
 * Counts what can be reached from the static fields of the game's assemblies, so that two moments
 * can be compared for growth. Take measures the memory and counts by kind what Walk has found.
 * Walk follows references by reflection: MayHold picks the fields worth reading, HeldBy lists what
 * a thing refers to, and IsStock cuts off templates and pooled parts. PlacesGrownSince then tells
 * where in the scene the later census has more.
 */
using System.Reflection;
using Brix;
using Engine;

namespace Game.Tests.World;

/// <summary>All that the running game holds on to, counted by walking from its static fields.</summary>
internal readonly record struct Census(long Kilobytes, int SceneObjects, int Listeners, int DataNodes)
{
    /// <summary>
    /// DeclaredOnly gives each type its own fields alone. HeldBy climbs the base types itself,
    /// which also reaches their private fields and reads none twice.
    /// </summary>
    private const BindingFlags Any = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Each type only stands for its assembly. Naming an assembly twice would do no harm, as Walk
    /// passes over what it has seen.
    /// </summary>
    private static readonly Assembly[] game =
    [
        .. new[] { typeof(Data), typeof(SceneObject), typeof(BrixObject), typeof(BlackboardQ5), typeof(Player) }
            .Select(t => t.Assembly),
    ];

    /// <summary>
    /// It takes part in the record's equality by reference, so two censuses with the same numbers
    /// are still unequal. Compare the numbers one by one.
    /// </summary>
    private Dictionary<string, int> ByPlace { get; init; } = [];

    public static Census Take()
    {
        // Measured before the walk, whose own set and stack would otherwise be counted.
        long kilobytes = GC.GetTotalMemory(forceFullCollection: true) / 1024;
        HashSet<object> held = Walk();
        // Only delegates with a single target count as listeners. HeldBy splits a combined one
        // into its parts, so an event with three different listeners counts three.
        return new(
            kilobytes,
            held.Count(thing => thing is SceneObject),
            held.Count(thing => thing is Delegate { HasSingleTarget: true }),
            held.Count(thing => thing is DictionaryObject or ListObject))
        {
            // Five pieces of a path that begins with a slash are four names: /A/B/C/D/E is counted
            // under /A/B/C/D.
            ByPlace = held.OfType<SceneObject>()
                .CountBy(part => string.Join('/', part.Path.Split('/').Take(5))).ToDictionary(),
        };
    }

    /// <summary>Where in the scene there are more objects than there were.</summary>
    public string PlacesGrownSince(Census before) => string.Join(", ", ByPlace
        .Where(place => place.Value > before.ByPlace.GetValueOrDefault(place.Key))
        .Select(place => $"{place.Key} +{place.Value - before.ByPlace.GetValueOrDefault(place.Key)}"));

    private static HashSet<object> Walk()
    {
        // Things are told apart by identity, since two that are equal in value are still two that
        // are held.
        HashSet<object> seen = new(ReferenceEqualityComparer.Instance);
        // Static fields of open generic types can't be read, so those types are left out. Reading
        // a field runs its type's initialiser if that has not happened yet.
        Stack<object?> open = new(game
            .SelectMany(assembly => assembly.GetTypes())
            .Where(type => !type.ContainsGenericParameters && !type.IsEnum)
            .SelectMany(type => type.GetFields(Any | BindingFlags.Static))
            .Where(MayHold)
            .Select(field => field.GetValue(null)));
        // An explicit stack keeps long chains of references from overflowing the call stack.
        while (open.TryPop(out object? thing))
        {
            if (thing is null or string or MemberInfo or Assembly or SteppedTransport or GamePlay) continue;
            // Stock is neither counted nor entered, so what hangs on it alone is missing too. A
            // thing seen before ends the path, which is what stops cycles.
            if (IsStock(thing) || !seen.Add(thing)) continue;
            foreach (object? held in HeldBy(thing)) open.Push(held);
        }
        return seen;
    }

    /// <summary>
    /// Templates, and what waits in pools, are as many as the busiest moment has needed. What never comes back counts.
    /// </summary>
    private static bool IsStock(object thing) => thing switch
    {
        SceneObject { Alive: true, ScenePath: "" } => true,
        SceneObject { Alive: true } part =>
            part.GetUp<BrixObject>(inactive: true) is { ExistsPool: true, Initialized: false },
        Component { Alive: true } component => IsStock(component.Object),
        Transform transform => IsStock(transform.Object),
        _ => thing is BrixPool<Brix.IdleGame.FSM>,
    };

    private static IEnumerable<object?> HeldBy(object thing)
    {
        if (thing is Delegate call) return call.HasSingleTarget ? [call.Target] : call.GetInvocationList();
        if (thing is Array array) return array.GetType().GetElementType()!.IsPrimitive ? [] : array.Cast<object?>();
        List<object?> held = [];
        // A struct is boxed anew at each reading and so counts as unseen. The walk still ends,
        // because a cycle has to pass through an object that is already in the set.
        for (Type? type = thing.GetType(); type is not null; type = type.BaseType)
            held.AddRange(type.GetFields(Any | BindingFlags.Instance).Where(MayHold).Select(field =>
                field.GetValue(thing)));
        return held;
    }

    /// <summary>
    /// Structs pass, because they may have references inside.
    /// </summary>
    private static bool MayHold(FieldInfo field) =>
        field.FieldType is
        { IsPrimitive: false, IsEnum: false, IsPointer: false, IsFunctionPointer: false, IsByRefLike: false };
}
