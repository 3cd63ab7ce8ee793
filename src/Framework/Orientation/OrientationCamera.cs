/*
 * Applies noted lens and follow values to a virtual camera at the start and at every turn of the
 * window. The base class calls OnPortrait or OnLandscape; each goes through SetData to the
 * snapshot pair, which writes the values to the camera, and only then raises its event, so
 * listeners find the camera already changed. A snapshot whose IsFirst is false leaves the camera
 * as it is.
 */
using System.Numerics;
using Engine;

namespace Brix;

/// <summary>Gives a virtual camera one lens and distance in tall windows and others in wide ones.</summary>
public class OrientationCamera : IOrientation
{
    public sealed class OrientatData : OrientationSnapshot<VirtualCamera>
    {
        public float OrthographicSize { get; set; }
        public float FieldOfView { get; set; }
        public float NearClipPlane { get; set; }
        public float FarClipPlane { get; set; }
        public float Dutch { get; set; }
        public LensMode ModeOverride { get; set; }
        public Vector3 FollowOffset { get; set; }
        public FollowBinding BindingMode { get; set; }
        public float XDamping { get; set; }
        public float YDamping { get; set; }
        public float ZDamping { get; set; }

        private Lens Lens => new(OrthographicSize, FieldOfView, NearClipPlane, FarClipPlane, Dutch, ModeOverride);

        public override void Get(VirtualCamera target)
        {
            target.Lens = Lens;
            // A camera without a CameraFollow takes the lens only.
            if (target.Object.Get<CameraFollow>() is not { } follow) return;
            follow.Offset = FollowOffset;
            follow.Binding = BindingMode;
            follow.Damping = new(XDamping, YDamping, ZDamping);
        }

        /// <summary>
        /// The lens is compared exactly, the vectors with the tolerance of Differ: an offset moved
        /// by 0.001 counts, as its square 1e-6 is above 1e-10. Without a CameraFollow the lens
        /// alone decides.
        /// </summary>
        public override bool IsCheck(VirtualCamera target) =>
            target.Lens != Lens || target.Object.Get<CameraFollow>() is { } follow
                && (Differ(follow.Offset, FollowOffset) || follow.Binding != BindingMode
                    || Differ(follow.Damping, new(XDamping, YDamping, ZDamping)));

        protected override void Record(VirtualCamera target)
        {
            (OrthographicSize, FieldOfView, NearClipPlane, FarClipPlane, Dutch, ModeOverride) = target.Lens;
            if (target.Object.Get<CameraFollow>() is not { } follow) return;
            FollowOffset = follow.Offset;
            BindingMode = follow.Binding;
            XDamping = follow.Damping.X;
            YDamping = follow.Damping.Y;
            ZDamping = follow.Damping.Z;
        }
    }

    public sealed class Orientation : OrientationSnapshots<OrientatData, VirtualCamera>
    {
        public void SetData(bool isLandscape, VirtualCamera camera) => Apply(isLandscape, camera);
    }

    public SceneEvent onPortrait { get; } = new();
    public SceneEvent onLandscape { get; } = new();
    public VirtualCamera? VirtualCamera { get; set; }
    public Orientation OrientationData { get; set; } = new();

    public override void OnPortrait()
    {
        SetData(landscape: false);
        onPortrait.Raise();
    }

    public override void OnLandscape()
    {
        SetData(landscape: true);
        onLandscape.Raise();
    }

    protected override void OnStarted()
    {
        // Has to come before the base call, which may already apply an orientation. A camera
        // assigned earlier is kept.
        VirtualCamera ??= Object.Get<VirtualCamera>();
        base.OnStarted();
        // The base call does nothing when there is no OrientationSystem, so the values are applied
        // here as well, without raising an event.
        SetData(IsLandscape);
    }

    private void SetData(bool landscape)
    {
        if (VirtualCamera.Alive()) OrientationData.SetData(landscape, VirtualCamera);
    }
}
