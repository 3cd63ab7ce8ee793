using Engine;

namespace Brix.IdleGame;

/// <summary>One slot of a figure, as a part that can be exchanged and hidden. The figure itself draws it.</summary>
public sealed class SkinRenderer : Component
{
    private bool hidden, emptied;

    public required Puppet Puppet { get; init; }
    public string Slot { get; set; } = "";

    /// <summary>The picture of what is worn there, and its colour; none when the slot is empty.</summary>
    public (Sprite Picture, Color Color)? Worn => emptied ? null : Puppet.PictureOf(Slot);

    /// <summary>
    /// The piece of gear that was put on, and its colour; none while the slot is empty or the figure's own.
    /// </summary>
    public (string Gear, Color Color)? Piece => emptied ? null : Puppet.PieceOf(Slot);

    public bool Shown
    {
        get => !hidden;
        set
        {
            hidden = !value;
            Puppet.Hide(Slot, hidden || emptied);
        }
    }

    public void Wear(string gear, Color color)
    {
        Puppet.Wear(gear, color);
        emptied = false;
        Puppet.Hide(Slot, hidden);
    }

    /// <summary>Shows nothing until the next piece is put on.</summary>
    public void Empty()
    {
        emptied = true;
        Puppet.Hide(Slot, true);
    }
}
