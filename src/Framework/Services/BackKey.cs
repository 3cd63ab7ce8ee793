using Engine;

namespace Brix;

/// <summary>
/// Presses the control beside it when the player goes back: with the back key, or by a tap on something with its tag.
/// One that lies under something else does not react, and what is <see cref="Unfolded"/> in its popup goes first.
/// </summary>
public sealed class BackKey : Component
{
    private static readonly List<BackKey> keys = new(5), reacting = new(5);
    private static double lastGone = double.NegativeInfinity;
    private Selectable? selectable;

    // When it last came up, or did its work.
    private double since;

    public static bool Exists => keys.Count > 0;

    /// <summary>Whoever closes the last window in a hurry doesn't want to leave the game.</summary>
    public static bool HasJustGone => EventSystem.IsSince(lastGone);

    /// <summary>The tag of things that a tap makes a back key too.</summary>
    public string trigger { get; set; } = "Backkey";

    /// <summary>The canvas through which the control is looked for; without one, the nearest above it.</summary>
    public Canvas? canvas { get; set; }

    protected override void OnStarted()
    {
        selectable = Object.Get<Selectable>();
        Register();
    }

    protected override void OnEnabled() => Register();

    protected override void OnDisabled()
    {
        if (!keys.Remove(this)) return;
        lastGone = Clock.RealTime;
        if (!Exists) BehaviourManager.RemoveEvent(BehaviourManager.Mode.LateFrame, UpdateList);
    }

    internal static void Reset()
    {
        keys.Clear();
        lastGone = double.NegativeInfinity;
    }

    private void Register()
    {
        if (selectable is null) return;
        since = Clock.RealTime;
        keys.Add(this);
        if (keys.Count == 1) BehaviourManager.AddEvent(BehaviourManager.Mode.LateFrame, UpdateList);
    }

    private static void UpdateList(float delta)
    {
        if (Input.BackReleased) React(null);
        if (Input.Down && HitTest.At(Input.Position) is { Tag: not ("" or "Untagged") } tapped) React(tapped.Tag);
    }

    /// <summary>
    /// All are looked at before the first one acts: what it closes must not lay open the next. What has only just come
    /// up, or gone on to something else, isn't what the back key was pressed for; a tap goes where it is seen.
    /// </summary>
    private static void React(string? trigger)
    {
        for (int i = keys.Count - 1; i >= 0; i--)
            if ((trigger is null || keys[i].trigger == trigger) && keys[i].RaycastCheck()) reacting.Add(keys[i]);
        // In a wide window two may lie free. The back key goes back by one step.
        if (trigger is null && reacting.Count > 1) reacting.RemoveRange(1, reacting.Count - 1);
        try
        {
            foreach (BackKey key in reacting)
                if (key.selectable is { Usable: true } && (trigger != null || !EventSystem.IsSince(key.since)))
                    key.Press();
        }
        finally
        {
            reacting.Clear();
        }
    }

    private bool RaycastCheck() =>
        since < Clock.RealTime && selectable is { Usable: true }
        && (canvas.Alive() ? Object.Rect!.RaycastCheck(canvas) : HitTest.IsOnTop(Object));

    private void Press()
    {
        if (Object.GetUp<PopupWindow>() is { Unfolded: [.., var latest] })
        {
            latest.Fold();
            return;
        }
        since = Clock.RealTime;
        if (selectable is Button button) button.Use();
        else if (selectable is Toggle { IsOn: true } toggle) toggle.OnSubmit();
    }
}
