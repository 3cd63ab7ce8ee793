using System.Numerics;
using System.Reflection;
using Brix;
using Engine;

namespace Tests;

/// <summary>
/// How an object and all below it are set: what is on, how large, in which colour, how fast. Two that are to look and
/// act alike have the same lines.
/// </summary>
public static class Appearance
{
    /// <summary>Where it stands and how far its clip has come; and what each use sets anew.</summary>
    private static readonly string[] passing =
    [
        "Position", "Rotation", "Forward", "Angles", "FacesLeft", "Destination", "Time", "Turn", "NormalizedPosition",
        "Select", "LayerMask", "radius", "duration", "Duration", "step", "From", "To",
    ];

    private static readonly Dictionary<Type, PropertyInfo[]> settings = [];

    public static string[] Of(SceneObject one) => [.. Describe(one, "")];

    private static IEnumerable<string> Describe(SceneObject one, string path)
    {
        Vector3 size = Vector3.Abs(one.Transform.LocalScale);
        yield return $"{path} {(one.Active ? "on" : "off")}, layer {one.Layer}, size {size:0.##}";
        foreach (string line in one.Components.SelectMany(part => Settings(part, $"{path} {part.GetType().Name}")))
            yield return line;
        foreach (string line in one.Children.SelectMany(child => Describe(child, $"{path}/{child.Name}")))
            yield return line;
    }

    private static IEnumerable<string> Settings(object part, string name)
    {
        if (part is Component { Enabled: false }) yield return $"{name} off";
        foreach (PropertyInfo setting in SettingsOf(part.GetType()))
        {
            object? value = setting.GetValue(part);
            if (value is Puppet puppet)
            {
                foreach (string line in Settings(puppet, $"{name}.{setting.Name}")) yield return line;
            }
            else if (value is bool or int or float or string or Vector2 or Vector3 or Enum or Color)
            {
                string text = value is Enum ? $"{value}" : FormattableString.Invariant($"{value:0.##}");
                yield return $"{name}.{setting.Name} {text}";
            }
        }
    }

    private static PropertyInfo[] SettingsOf(Type type)
    {
        if (!settings.TryGetValue(type, out PropertyInfo[]? known))
        {
            settings[type] = known =
            [
                .. type.GetProperties().Where(property =>
                    property is { CanRead: true, CanWrite: true, Name: not nameof(Component.Enabled) }
                    && property.GetIndexParameters().Length == 0 && !passing.Contains(property.Name)),
            ];
        }
        return known;
    }
}
