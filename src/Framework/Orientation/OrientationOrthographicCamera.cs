using Engine;

namespace Brix;

/// <summary>Shows the same width of the world in wide windows of any shape.</summary>
public class OrientationOrthographicCamera : OrientationCamera
{
    private float landScafeOrthoSize;

    /// <summary>The shape of window for which the landscape size was chosen.</summary>
    public float heightWidthRatio { get; set; } = .5625f;

    public override void OnLandscape()
    {
        OrientationData.LandscapeData.OrthographicSize =
            (float)Screen.Height / Screen.Width * landScafeOrthoSize / heightWidthRatio;
        base.OnLandscape();
    }

    protected override void OnCreated() => landScafeOrthoSize = OrientationData.LandscapeData.OrthographicSize;
}
