using System.Numerics;
using Engine;

namespace Brix.UI;

/// <summary>
/// Draws a marker's building among the props of the diorama, as large as the marker is just now, and the dust of the
/// builders while a step runs. The marker itself lies unseen over it and takes the presses.
/// </summary>
internal sealed class LotRenderer : Renderer
{
    private const float PuffSeconds = 1.5f, ShadowStrength = .7f;

    private static readonly Vector2[] puffs = [new(-84, -14), new(76, -20), new(-4, -58)];

    public FiefdomBuilding Marker { get; set; } = null!;
    public FieldLot Lot { get; set; } = null!;

    public override void Draw(DrawList list)
    {
        list.Push(PictureSpace.ToWorld);
        if (Marker is { Object.Active: true, Icon.Image.Sprite: { } picture })
        {
            GroundMarks.Shadow(list, Lot.Size / 2, ShadowStrength);
            list.Push(Matrix4x4.CreateScale(Marker.Icon.Transform.LocalScale));
            list.Sprite(picture, Vector2.Zero, Color.White);
            list.Pop();
        }
        if (Player.User.Dictionary("영지").Dictionary(Lot.Name).Long(Estate.StepEnd) > Web.Timer.Epoch) Dust(list);
        list.Pop();
    }

    private static void Dust(DrawList list)
    {
        EffectData dust = EffectLibrary.Find("dust");
        double turn = Clock.Time / PuffSeconds % 1 * puffs.Length;
        dust.Draw(list, puffs[(int)turn], (int)(turn % 1 * dust.Frames));
    }
}
