using System.Numerics;
using Engine;

namespace Brix.IdleGame;

/// <summary>
/// Keeps a skill's picture where it belongs on its carrier, and facing the camera however that one is turned.
/// </summary>
public sealed class PicturePose : Component
{
    private const float Nudge = .05f;

    public required SkillPicture Picture { get; init; }
    public required EffectRenderer Renderer { get; init; }

    /// <summary>How high a flight is shown to rise over its straight way. What it hits doesn't change.</summary>
    public float Arc { get; set; }
    public ProjectileFlight? Flight { get; set; }

    protected override void OnCreated() => Transform.TurnsWithParent = false;

    protected override void OnLateFrame(float delta)
    {
        Transform carrier = Transform.Parent!;
        Vector3 way = carrier.Forward, place = carrier.Position + way * Picture.Forward;
        place = Picture.Place switch
        {
            SkillPicture.Where.Ground => place.SetY(0),
            SkillPicture.Where.Standing => place.SetY(0).AddZ(-Nudge),
            SkillPicture.Where.Behind => place.SetY(0).AddZ(Nudge),
            _ => place,
        };
        if (Flight is { Progress: var gone, Duration: > 0 })
        {
            place.Y += 4 * Arc * gone * (1 - gone);
            way.Y += 4 * Arc * (1 - 2 * gone) / (Flight.Duration * Flight.speed);
        }
        Transform.Position = place.AddY(Picture.Up);
        Renderer.Mirrored = Picture.Mirrored && way.X < 0;
        if (Picture.Aimed) Renderer.Turn = Picture.Turn + Upright.TurnOf(way);
    }
}
