using System.Numerics;

namespace Engine;

/// <summary>
/// A creature's body: an upright cylinder on its object's ground point, whichever way the object is turned.
/// </summary>
public sealed class CylinderCollider : Collider
{
    public float Radius { get; set; } = .5f;
    public float Height { get; set; } = 2;

    public override Bounds Bounds
    {
        get
        {
            Body body = Body.Of(this);
            return new(body.Foot with { Y = body.Foot.Y + body.Height / 2 },
                new(body.Radius * 2, body.Height, body.Radius * 2));
        }
    }

    /// <summary>The nearest point of the body; a point inside it is its own.</summary>
    public Vector3 ClosestPoint(Vector3 point) => Body.Of(this).ClosestPoint(point);

    protected override void OnEnabled() => Physics.Bodies.Add(this);
    protected override void OnDisabled() => Physics.Bodies.Remove(this);

    /// <summary>The cylinder with its object's place and size worked in.</summary>
    internal readonly record struct Body(Vector3 Foot, float Radius, float Height)
    {
        public static Body Of(CylinderCollider collider)
        {
            Vector3 scale = collider.Transform.LossyScale;
            return new(collider.Transform.Position, collider.Radius * scale.X, collider.Height * scale.Y);
        }

        public Vector3 ClosestPoint(Vector3 point)
        {
            Vector2 off = new(point.X - Foot.X, point.Z - Foot.Z);
            float distance = off.Length();
            if (distance > Radius) off *= Radius / distance;
            return new(Foot.X + off.X, Math.Clamp(point.Y, Foot.Y, Foot.Y + Height), Foot.Z + off.Y);
        }
    }
}
