using Engine;

namespace Brix.Kit;

/// <summary>
/// What the kit's parts let hear, all in one place: buttons and switches when a hand uses them, sheets, popups and
/// toasts when they come or go, unless something else tells of it.
/// </summary>
internal sealed class PartSound : Component
{
    private static readonly Dictionary<string, (string Comes, string? Goes)> frames = new()
    {
        ["popup"] = ("popup", null),
        ["sheet"] = ("sheet_open", "sheet_close"),
        ["toast"] = ("toast", null),
    };

    private (string Comes, string? Goes) sounds;
    private bool heard, left, hushed;
    private long since;

    /// <summary>The sound of a button or a switch by the frame it is drawn with.</summary>
    public static string OfUse(string frame) => frame switch
    {
        "button_primary" => "press_gold",
        "toggle_on" => "toggle",
        "tab_on" or "" => "tab",
        _ => "press",
    };

    /// <summary>Lets a framed part be heard, if parts with that frame are.</summary>
    public static void Give(SceneObject part, string frame)
    {
        if (frames.TryGetValue(frame, out var sounds)) part.Add<PartSound>(s => s.sounds = sounds);
    }

    /// <summary>What a hand asks for can't be done.</summary>
    public static void Refuse() => Audio.Play("error");

    protected override void OnEnabled()
    {
        left = false;
        heard = hushed;
        hushed = false;
        if (!heard) Audio.Announce();
        since = Clock.Frame;
    }

    // Parts that wait for their use are made, and switched off before they are ever seen.
    protected override void OnLateFrame(float delta)
    {
        if (heard) return;
        heard = true;
        if (Audio.Answered < since) Audio.Play(sounds.Comes);
    }

    protected override void OnDisabled()
    {
        if (!left) Leave();
    }

    /// <summary>The part comes next, or goes, without a sound.</summary>
    public void Hush()
    {
        if (EnabledInHierarchy) left = true;
        else hushed = true;
    }

    /// <summary>The part was about to go, and comes back.</summary>
    public void Stay() => left = false;

    /// <summary>The part begins to go, and is heard now rather than when it is gone.</summary>
    public void Leave()
    {
        if (left) return;
        left = true;
        if (heard && sounds.Goes is { } goes && !Scenes.Quitting) Audio.Play(goes);
    }
}
