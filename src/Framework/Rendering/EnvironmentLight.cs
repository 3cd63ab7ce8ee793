using System.Numerics;
using Engine;

namespace Brix;

/// <summary>
/// Tells shaders from where the main light shines, and in which colour, while it is the topmost of its kind.
/// </summary>
public class EnvironmentLight : OrderEvent
{
    [Flags]
    public enum Flag
    {
        /// <summary>The light's own colour and strength count.</summary>
        FallowColor = 1,
        FallowRotationX = 16,
        FallowRotationY = 32,
    }

    private const float Same = 1e-10f;
    private static readonly int rampLightDirection = ShaderValues.Id("_RampLightDirection");
    private static readonly int rampLightColor = ShaderValues.Id("_RampLightColor");

    private static Vector4 lastColor;
    private static Vector3 lastAngle;
    private bool listens;

    static EnvironmentLight() => Reset();

    public Light? mainLight { get; set; }
    public Color color { get; set; } = Color.White;
    public float intensity { get; set; } = 1;
    public Flag flag { get; set; }

    public override void OnTopOrder()
    {
        if (mainLight.Alive()) mainLight.Enabled = true;
        if (mainLight.Alive() && flag != 0)
        {
            listens = true;
            Camera.Beginning += Follow;
        }
        else Apply();
        base.OnTopOrder();
    }

    public override void OnReleaseOrder()
    {
        if (mainLight.Alive()) mainLight.Enabled = false;
        StopListening();
        Reset();
        base.OnReleaseOrder();
    }

    public void Apply()
    {
        Light? light = mainLight.OrNull();
        if (light is not null && Has(Flag.FallowColor))
        {
            color = light.Color;
            intensity = light.Intensity;
        }
        Color linear = color.ToLinear();
        if (light is { UsesTemperature: true }) linear *= Light.OfTemperature(light.Temperature);
        Vector4 strength = new Vector4(linear.R, linear.G, linear.B, linear.A) * intensity;

        Vector3 angle = Transform.EulerAngles;
        if (light is not null && Has(Flag.FallowRotationX)) angle.X = light.Transform.EulerAngles.X;
        if (light is not null && Has(Flag.FallowRotationY)) angle.Y = light.Transform.EulerAngles.Y;
        if (Vector3.DistanceSquared(angle, lastAngle) < Same && Vector4.DistanceSquared(strength, lastColor) < Same)
            return;

        lastAngle = angle;
        lastColor = strength;
        Transform.EulerAngles = angle;
        Graphics.Globals.Set(rampLightDirection, new Vector4(-Transform.Forward, 0));
        Graphics.Globals.Set(rampLightColor, strength);
    }

    /// <summary>The next light always writes its values.</summary>
    internal new static void Reset()
    {
        lastColor = new(0, 0, 0, 1);
        lastAngle = new(float.PositiveInfinity);
    }

    private void Follow(Camera camera)
    {
        if (mainLight.Alive()) Apply();
        else StopListening();
    }

    private void StopListening()
    {
        if (listens) Camera.Beginning -= Follow;
        listens = false;
    }

    private bool Has(Flag wanted) => (flag & wanted) != 0;
}
