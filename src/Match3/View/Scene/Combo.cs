/*
 * Raises the count by one for each match event, however many cells it holds, and sets it to zero
 * when all tiles rest. The board's events are static, so the subscriptions must end with this
 * component.
 */
using System.Globalization;
using Engine;

namespace Brix.Match3;

/// <summary>Counts the matches since the board last rested.</summary>
public sealed class Combo : Component
{
    public Label? text { get; set; }
    public SceneEvent<int> onCount { get; } = new();

    public int Count
    {
        get;
        set
        {
            // Resting at zero already raises no event.
            if (field == value) return;
            field = value;
            onCount.Raise(value);
            text?.Text = value.ToString(CultureInfo.InvariantCulture);
        }
    }

    protected override void OnStarted()
    {
        Blackboard.onMatchTiles += OnMatch;
        Blackboard.onAllStayTiles += OnRest;
    }

    protected override void OnDestroyed()
    {
        Blackboard.onMatchTiles -= OnMatch;
        Blackboard.onAllStayTiles -= OnRest;
    }

    private void OnMatch(int[] cells) => Count++;

    private void OnRest() => Count = 0;
}
