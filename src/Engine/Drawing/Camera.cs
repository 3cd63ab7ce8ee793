using System.Numerics;
using Brix;
using Engine.Backend;

namespace Engine;

/// <summary>
/// What a camera begins with: its background colour, what is there already, or <see cref="Atmosphere.Sky"/>.
/// </summary>
public enum ClearMode { Color, Nothing, Sky }

/// <summary>
/// Shows the renderers of its layers, from far to near. Enabled cameras draw once a frame by <see cref="Order"/>;
/// <see cref="RenderNow"/> draws any camera at once and tells nobody.
/// </summary>
public sealed partial class Camera : Component
{
    private static readonly List<Camera> Cameras = [];
    private static readonly List<Camera> Drawing = [];

    /// <summary>Where the screen's cameras draw while the world has fewer pixels than the screen.</summary>
    private static RenderTarget? reduced;

    private readonly DrawList front = new();

    /// <summary>For renderers with a sorting order below 0, of which a camera at rest shows the same again.</summary>
    private DrawList? behind;
    private SortKey[] keys = new SortKey[64];
    private Renderer[] seen = new Renderer[64];

    /// <summary>
    /// Before an enabled camera draws. What is moved now, the camera too, counts for this very picture.
    /// </summary>
    public static event Action<Camera>? Beginning;

    /// <summary>
    /// Works over the picture of every enabled camera. Afterwards the camera's placement and lens are put back to what
    /// they were before the beginning.
    /// </summary>
    public static CameraPass? Pass { get; set; }

    /// <summary>The enabled camera tagged "MainCamera", or else any.</summary>
    public static Camera? Main => Cameras.Find(c => c.Object.Tag == "MainCamera") ?? Cameras.FirstOrDefault();

    public bool Orthographic { get; set; } = true;

    /// <summary>Half the height of the picture in units; for orthographic cameras.</summary>
    public float Size { get; set; } = 5;

    /// <summary>Degrees from the lower to the upper edge; for perspective cameras.</summary>
    public float FieldOfView { get; set; } = 60;
    public float Near { get; set; } = .1f;
    public float Far { get; set; } = 1000;
    public ClearMode Clear { get; set; }
    public Color Background { get; set; } = Color.Black;

    /// <summary>The part of the target it fills, from 0 to 1, counted from the lower left corner.</summary>
    public Rect Viewport { get; set; } = new(0, 0, 1, 1);

    /// <summary>One bit for each layer it shows.</summary>
    public int CullingMask { get; set; } = -1;

    /// <summary>Whether the light and haze of the <see cref="Atmosphere"/> lie on what it shows.</summary>
    public bool Atmospheric { get; set; } = true;

    /// <summary>Where it draws; none is the screen.</summary>
    public RenderTarget? Target { get; set; }

    /// <summary>Cameras with a lower order draw first.</summary>
    public int Order { get; set; }

    /// <summary>Draws every enabled camera, with notices.</summary>
    internal static void DrawAll()
    {
        VirtualCamera.Live?.Aim(Main);
        Drawing.Clear();
        Drawing.AddRange(Cameras);
        Drawing.Sort(static (a, b) => a.Order.CompareTo(b.Order));
        float scale = Math.Clamp(Graphics.RenderScale, .1f, 1);
        if (scale < 1)
        {
            reduced = RenderTarget.Borrow((int)MathF.Ceiling(Screen.Width * scale),
                (int)MathF.Ceiling(Screen.Height * scale));
            Graphics.Target = reduced;
            Graphics.Device.Clear(Color.Black, new(0, 0, reduced.Width, reduced.Height));
        }
        try
        {
            foreach (Camera camera in Drawing)
                if (camera.EnabledInHierarchy) camera.DrawWithNotices();
            Graphics.Target = null;
            if (reduced != null) Graphics.Copy(reduced, null);
        }
        finally
        {
            if (reduced != null) RenderTarget.Return(reduced);
            reduced = null;
        }
    }

    /// <summary>
    /// Draws into its target at once, enabled or not, without notices. May be called while another camera begins.
    /// </summary>
    public void RenderNow() => Render(null);

    protected override void OnEnabled() => Cameras.Add(this);

    protected override void OnDisabled()
    {
        Cameras.Remove(this);
        behind?.Still?.Forget();
    }

    internal static void Reset()
    {
        Cameras.Clear();
        Drawing.Clear();
        VirtualCamera.Reset();
        Beginning = null;
        Pass = null;
    }

    private void DrawWithNotices()
    {
        var (position, rotation, size, field) = (Transform.LocalPosition, Transform.LocalRotation, Size, FieldOfView);
        Notify(Beginning);
        if (!Alive) return;
        Render(Pass);
        if (!Alive) return;
        Transform.LocalPosition = position;
        Transform.LocalRotation = rotation;
        Size = size;
        FieldOfView = field;
    }

    private void Notify(Action<Camera>? listeners)
    {
        foreach (Action<Camera> listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(this); }
            catch (Exception fault) { Log.Error(fault, Object); }
        }
    }

    private void Render(CameraPass? pass)
    {
        RenderTarget? before = Graphics.Target;
        Graphics.Target = Target ?? reduced;
        try { Draw(pass); }
        finally { Graphics.Target = before; }
    }

    private void Draw(CameraPass? pass)
    {
        PixelArea area = Target == null && reduced != null ? Reduce(Area, reduced) : Area;
        if (area.Width <= 0 || area.Height <= 0) return;
        if (Clear == ClearMode.Sky && Atmosphere.Sky is { } sky) Fill(sky, area);
        else if (Clear != ClearMode.Nothing) Graphics.Device.Clear(Background, area);
        int count = Collect();
        bool mayRest = Orthographic && Target == null && Graphics.Device.InSoftware;
        DrawList list = mayRest ? behind ??= new() { Still = new() } : front;
        list.Begin(ViewProjection, area);
        for (int i = 0; i < count; i++)
        {
            Renderer renderer = seen[keys[i].Place];
            if (list == behind && renderer.SortingOrder >= 0)
            {
                list.End();
                list = front;
                list.Begin(ViewProjection, area);
            }
            if (renderer.SortingOrder >= pass?.Order)
            {
                list.End();
                Notify(pass.Run);
                pass = null;
                list.Begin(ViewProjection, area);
            }
            list.Matrix = renderer.Transform.LocalToWorld;
            bool lit = renderer.Lit && Atmospheric;
            (list.Tint, list.Haze) = lit ? Atmosphere.At(renderer.SortPoint, this) : (Color.White, Color.Clear);
            try { renderer.Draw(list); }
            catch (Exception fault) { Log.Error(fault, renderer.Object); }
        }
        list.End();
        Array.Clear(seen, 0, count);
        Notify(pass?.Run);
    }

    private void Fill(Material sky, PixelArea area)
    {
        front.Begin(Matrix4x4.Identity, area);
        front.Quad(sky, null, new(-1, -1, 2, 2), null, Color.White);
        front.End();
    }

    private static PixelArea Reduce(PixelArea area, RenderTarget to)
    {
        int X(int x) => x * to.Width / Screen.Width;
        int Y(int y) => y * to.Height / Screen.Height;
        return new(X(area.X), Y(area.Y), X(area.X + area.Width) - X(area.X), Y(area.Y + area.Height) - Y(area.Y));
    }

    private int Collect()
    {
        Vector3 eye = Transform.Position, forward = Transform.Forward;
        int count = 0;
        foreach (Renderer renderer in Renderer.All)
        {
            if ((CullingMask & 1 << renderer.Object.Layer) == 0) continue;
            if (count == keys.Length)
            {
                Array.Resize(ref keys, count * 2);
                Array.Resize(ref seen, count * 2);
            }
            float depth = Vector3.Dot(renderer.SortPoint - eye, forward);
            keys[count] = new(renderer.Queue, renderer.SortingOrder, depth, count);
            seen[count++] = renderer;
        }
        keys.AsSpan(0, count).Sort();
        return count;
    }

    /// <summary>Queue, order and depth in one number, the furthest first; equals keep their order.</summary>
    private readonly record struct SortKey(ulong Rank, int Place) : IComparable<SortKey>
    {
        public SortKey(int queue, int order, float depth, int place) : this(
            (ulong)Math.Clamp(queue, 0, ushort.MaxValue) << 48
                | (ulong)(Math.Clamp(order, short.MinValue, short.MaxValue) - short.MinValue) << 32
                | FarFirst(depth),
            place)
        { }

        public int CompareTo(SortKey other) =>
            Rank == other.Rank ? Place.CompareTo(other.Place) : Rank.CompareTo(other.Rank);

        /// <summary>Positive numbers are in the order of their bits, negative ones in the opposite one.</summary>
        private static uint FarFirst(float depth)
        {
            uint bits = BitConverter.SingleToUInt32Bits(depth);
            return (bits & 0x80000000) != 0 ? bits : ~(bits | 0x80000000);
        }
    }
}
