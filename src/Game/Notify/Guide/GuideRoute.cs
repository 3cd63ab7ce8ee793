namespace Brix;

/// <summary>The way to where the missions that test one path are done.</summary>
/// <param name="Path">The condition's path, or its beginning.</param>
/// <param name="Entrance">
/// The control of the main screen that shows the guide's dot meanwhile; none for the fight.
/// </param>
/// <param name="Door">None when the cursor stays on the main screen.</param>
/// <param name="Steps">For the mission's condition and the player's state at the tap.</param>
internal sealed record GuideRoute(string Path, string? Entrance, string? Door, Func<DataCondition, GuideStep[]> Steps)
{
    /// <summary>The conditions that have to be met before the route's last control can be used.</summary>
    public Func<DataCondition, IEnumerable<object?>>? Needs { get; init; }

    /// <summary>Further paths on which it depends what the needs are.</summary>
    public string[] Watched { get; init; } = [];

    /// <summary>The red-dot path that is on while such a mission is due.</summary>
    public string Dot => $"{GuideFixture.Target}/{Path}";

    public bool Leads(DataCondition condition) => condition.DesData.Keys.AsSpan().StartsWith(Path.ToCachedKeys());
}

/// <summary>
/// One control on a route: see <see cref="Controls.Find"/>. Of several it is the first that can be used.
/// </summary>
/// <param name="Chooses">
/// A tab or cell that the guide switches on itself. At all others it points until they are pressed.
/// </param>
internal sealed record GuideStep(bool Chooses, params string[] Controls)
{
    /// <summary>Whether the control, which serves several things, stands for the right one now.</summary>
    public Func<bool>? IsMeant { get; init; }

    /// <summary>Whether every fight counts, so that nobody has to return to a stage for it.</summary>
    public bool InAnyFight { get; init; }

    public static GuideStep Choose(string control) => new(true, control);

    public static GuideStep Point(params string[] controls) => new(false, controls);
}
