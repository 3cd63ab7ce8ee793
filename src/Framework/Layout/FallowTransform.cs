/*
 * Each frame sends a ray from the main camera through the middle of this element and puts the
 * fallower where it meets the plane y = 0 or, for XY, z = 0.
 */
using System.Numerics;
using Engine;

namespace Brix;

/// <summary>Keeps something of the world on its plane behind an element of the interface.</summary>
public sealed class FallowTransform : Component
{
    public enum Plane { XZ, XY }

    [Flags]
    public enum Flag { LookCameraYaw = 16, LookCameraPitch = 32 }

    public Transform? fallower { get; set; }
    public Plane plane { get; set; }
    public Flag flag { get; set; }

    protected override void OnFrame(float delta)
    {
        if (fallower is not { Object.Alive: true } || Camera.Main is not { } camera) return;
        (Vector3 from, Vector3 direction) = camera.ScreenToRay(HitTest.MiddleOf(Object));
        int up = plane == Plane.XZ ? 1 : 2;
        // The ray must run towards the plane: from height 10 with a direction of -.5 it meets it
        // after 20. Otherwise the fallower stays where it was.
        bool meets = from[up] > 0 ? direction[up] <= -float.Epsilon : direction[up] >= float.Epsilon;
        if (!meets) return;
        fallower.Position = from - direction * (from[up] / direction[up]);
        if (flag != 0) LookAt(camera, fallower);
    }

    private void LookAt(Camera camera, Transform thing)
    {
        Vector3 way = camera.Transform.Position - thing.Position;
        // Without the height difference it turns only about the vertical axis.
        if (!flag.HasFlag(Flag.LookCameraPitch)) way.Y = 0;
        if (way.Length() > .00001f) thing.Rotation = Rotations.Look(way, Vector3.UnitY);
    }
}
