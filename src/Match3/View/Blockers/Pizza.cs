using Engine;

namespace Brix.Match3;

/// <summary>
/// Shows a blocker as pieces, one for each hit it can take or each colour it has, and tells which one a hit takes.
/// </summary>
public sealed class Pizza : ObjectListener
{
    private int damage;
    private bool byColor;

    public SceneObject[] pieces { get; set; } = [];

    /// <summary>One for each hit in turn, or for each colour of the tile.</summary>
    public SceneEvent[] onDamages { get; set; } = [];
    public SceneEvent onDamage { get; } = new();
    public SceneEvent onDestroy { get; } = new();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (current is null) return;
        damage = 0;
        int[]? colors = (current.Tile.GetPropertyData(Tile.Property.Name.ColorGroup) as Tile.PropertyColors)?.colors;
        byColor = colors is not null;
        int placed = current.IntFieldProperty(byColor ? Tile.FieldProperty.Colors : Tile.FieldProperty.Durability);
        for (int i = 0; i < pieces.Length; i++)
            pieces[i].Active = colors is null ? i < placed : Shows(colors, i, placed);
    }

    protected override void OnEvent(ObjectEvent e)
    {
        if (e == ObjectEvent.Destroy) onDestroy.Raise();
        if (e != ObjectEvent.Damage) return;
        if (!byColor) onDamages[damage++].Raise();
        else if (Blackboard.eventValue is int piece and >= 0) onDamages[piece].Raise();
        else return;
        onDamage.Raise();
    }

    private static bool Shows(int[] colors, int piece, int mask) =>
        piece < colors.Length && colors[piece] is > 0 and var color && Array.IndexOf(colors, color) == piece
            && (mask >> (color - 1) & 1) != 0;
}
