/*
 * Formats the program's version into the format's {0} once, when the component starts, and hands
 * the text to onVersion's listeners.
 */
using System.Globalization;
using Engine;

namespace Brix;

/// <summary>Shows the version of the program.</summary>
public sealed class Version : Component
{
    public string format { get; set; } = "V {0}";
    public SceneEvent<string> onVersion { get; } = new();

    protected override void OnStarted() =>
        onVersion.Raise(string.Format(CultureInfo.InvariantCulture, format, Initialization.Version));
}
