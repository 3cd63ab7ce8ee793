using System.Numerics;

namespace Brix.IdleGame;

/// <summary>Does nothing by itself: its template says when it is fired and when it arrives.</summary>
public sealed class ProjectileManaul : Projectile
{
    public override float Duration => 0;

    public void Fire() => Fire(Vector3.Zero);
    public void Arrive() => Arrived();
}
