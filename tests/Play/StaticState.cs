using System.Collections;
using System.Reflection;
using System.Runtime.Loader;
using Engine;

namespace Play;

/// <summary>What all static fields of the game hold, in words that can be compared.</summary>
internal static class StaticState
{
    private const BindingFlags Own =
        BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private const string Heard = " listeners";

    private static readonly string[] assemblies =
        ["Foundation", "Rules", "Engine", "Framework", "Battle", "Match3", "LanternParade"];

    /// <summary>As a program that has just started has them: the same assemblies, loaded again beside these.</summary>
    public static SortedDictionary<string, string> Fresh()
    {
        var start = new FreshStart();
        Assembly again = start.LoadFromAssemblyPath(typeof(StaticState).Assembly.Location);
        Type here = again.GetType(typeof(StaticState).FullName!)!;
        return (SortedDictionary<string, string>)here.GetMethod(nameof(Read))!.Invoke(null, null)!;
    }

    public static SortedDictionary<string, string> Read()
    {
        var fields =
            from name in assemblies
            from type in Assembly.Load(name).GetTypes()
            where !type.ContainsGenericParameters && !type.Name.Contains('<')
            from field in type.GetFields(Own)
            where !IsConstant(field)
            select field;
        return new(fields.ToDictionary(NameOf, field => Describe(field.GetValue(null))), StringComparer.Ordinal);
    }

    /// <summary>How many listen to each static event.</summary>
    public static IEnumerable<string> Listeners() =>
        from known in Read()
        where known.Value.EndsWith(Heard, StringComparison.Ordinal)
        select $"{known.Value} to {known.Key}";

    private static bool IsConstant(FieldInfo field) =>
        field.IsLiteral || field.IsInitOnly && (field.FieldType.IsValueType || field.FieldType == typeof(string));

    private static string NameOf(FieldInfo field) =>
        $"{field.DeclaringType!.FullName}.{field.Name.Replace("<", "").Replace(">k__BackingField", "")}";

    private static string Describe(object? value) => value switch
    {
        null => "nothing",
        string text => $"\"{text}\"",
        Delegate listeners => listeners.GetInvocationList().Length + Heard,
        SceneObject { Alive: false } or Component { Alive: false } => $"a destroyed {value.GetType().Name}",
        ICollection { Count: var count } => $"{count} in a {value.GetType().Name}",
        ValueType => value.ToString()!,
        _ when value.GetType().GetProperty("Count") is { } count && count.GetIndexParameters().Length == 0 =>
            $"{count.GetValue(value)} in a {value.GetType().Name}",
        _ => $"a {value.GetType().Name}",
    };

    private sealed class FreshStart : AssemblyLoadContext
    {
        private static readonly string folder = Path.GetDirectoryName(typeof(StaticState).Assembly.Location)!;

        protected override Assembly? Load(AssemblyName name) =>
            assemblies.Contains(name.Name) ? LoadFromAssemblyPath(Path.Combine(folder, name.Name + ".dll")) : null;
    }
}
