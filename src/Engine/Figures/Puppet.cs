using System.Numerics;
using Brix;

namespace Engine;

/// <summary>
/// One figure in motion: what it wears, the clip it plays and how it looks right now.
/// It knows no scene, so the world and the interface draw it alike.
/// </summary>
public sealed partial class Puppet
{
    private readonly PartLook[] looks;

    public Puppet(string figure) : this(FigureLibrary.Figure(figure)) { }

    public Puppet(FigureData data)
    {
        Data = data;
        FacesLeft = data.FacesLeft;
        skeleton = FigureLibrary.Skeleton(data.Skeleton);
        looks = new PartLook[data.Parts.Count];
        tracks = new PartTrack?[data.Parts.Count + 1];
        pose = new PartPose[data.Parts.Count + 1];
        before = new PartPose[data.Parts.Count + 1];
        matrices = new Matrix3x2[data.Parts.Count];
        Dress();
        Rest();
    }

    public FigureData Data { get; }

    /// <summary>Which side it looks to now. Turning takes one frame.</summary>
    public bool FacesLeft { get; set; }

    public Color Color { get; set; } = Color.White;

    /// <summary>The colour to flash in; its alpha is how far the figure has gone over to it.</summary>
    public Color Flash { get; set; } = Color.Clear;

    /// <summary>The colour of the line around the whole; with a clear one it is drawn as it is.</summary>
    public Color Outline { get; set; } = Color.Clear;

    /// <summary>0 whole, 1 eaten away from the feet up.</summary>
    public float Dissolve { get; set; }

    /// <summary>0 coloured, 1 grey.</summary>
    public float Grey { get; set; }
}
