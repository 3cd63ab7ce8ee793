using Engine;

namespace Brix;

public sealed partial class Environment
{
    /// <summary>One colour over all figures and props.</summary>
    public sealed class Ambient
    {
        private Color ambientColor;
        private AmbientMode ambientMode;

        public bool enable { get; set; }
        public Color color { get; set; }

        public void Apply()
        {
            if (!enable) return;
            ambientColor = Atmosphere.Ambient;
            ambientMode = Atmosphere.AmbientMode;
            Atmosphere.Ambient = color;
            Atmosphere.AmbientMode = AmbientMode.Flat;
        }

        public void Restore()
        {
            if (enable)
            {
                Atmosphere.Ambient = ambientColor;
                Atmosphere.AmbientMode = ambientMode;
            }
        }
    }

    /// <summary>Figures are flat and have their ovals everywhere: distance and biases change nothing.</summary>
    public sealed class Shadow
    {
        /// <summary>Its alpha says how far it replaces the shadows' own colour.</summary>
        public Color color { get; set; }
        public float maxDistance { get; set; } = 10;
        public float depthBias { get; set; }
        public float normalBias { get; set; }

        internal void Apply() => Atmosphere.ShadowColor = color;
    }

    /// <summary>Haze that thickens with the distance from the camera.</summary>
    public sealed class Fog
    {
        public bool enable { get; set; }
        public Color color { get; set; } = Color.White;

        /// <summary>Where it begins and where nothing else is left.</summary>
        public RangeFloat limit { get; set; }

        public void Apply() => Atmosphere.Haze = new(enable, color, limit.Min, limit.Max);
    }

    /// <summary>A texture that shaders look light up in, from dark on the left to bright on the right.</summary>
    public sealed class Lighting
    {
        public Texture? tex { get; set; }
        public Gradient? ramp { get; set; }

        public void ApplyTexture()
        {
            if (tex is null || ramp is null) return;
            var pixels = new byte[tex.Width * tex.Height * 4];
            for (int x = 0; x < tex.Width; x++)
            {
                Color at = ramp.At((float)x / tex.Width);
                byte r = Byte(at.R);
                byte g = Byte(at.G);
                byte b = Byte(at.B);
                byte a = Byte(at.A);
                for (int i = x * 4; i < pixels.Length; i += tex.Width * 4)
                {
                    pixels[i] = r;
                    pixels[i + 1] = g;
                    pixels[i + 2] = b;
                    pixels[i + 3] = a;
                }
            }
            tex.Update(0, 0, tex.Width, tex.Height, pixels);
        }

        private static byte Byte(float part) => (byte)MathF.Round(Math.Clamp(part, 0, 1) * 255);
    }
}
