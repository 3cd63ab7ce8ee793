using System.Numerics;
using Brix.Kit;
using Engine;

namespace Brix.UI;

/// <summary>
/// Shows the fiefdom's diorama in the <see cref="RawImage"/> of its object, through a camera and on a layer of its own,
/// so that the battle goes on unseen. The diorama glides into what a sheet leaves free, and the markers go with it.
/// </summary>
public sealed class FiefdomView : Component, IPointerDown
{
    public const string Field = "fiefdom";

    /// <summary>
    /// Buildings reach further above the slab's middle than the slab below it: half the difference, in px.
    /// </summary>
    private const float Sink = 48;
    private const float GlideSeconds = .1f;

    /// <summary>What the diorama takes up with its signs, in px.</summary>
    private static readonly Vector2 Size = new(1080, 1000);

    private RawImage image = null!;
    private RenderTarget? target;
    private SceneObject world = null!;
    private Camera camera = null!;
    private float lift, zoom = 1;
    private bool glides;

    /// <summary>Pinned to the picture's middle; in it, places are px from the diorama's middle.</summary>
    public required RectTransform Markers { get; init; }
    public List<FiefdomBuilding> Buildings { get; set; } = [];

    /// <summary>What stands in the upper left corner: below the top bar, where that lies over the map.</summary>
    public required RectTransform Corner { get; init; }

    /// <summary>How much of the picture is covered from below.</summary>
    public float Covered { get; set; }

    /// <summary>The picture has been pressed where no building stands.</summary>
    public SceneEvent onPressed { get; } = new();

    /// <summary>Puts the diorama into the middle of what is free at once.</summary>
    public void Centre() => glides = false;

    public void OnPointerDown(PointerEvent pointer) => onPressed.Raise();

    protected override void OnCreated()
    {
        int layer = Layers.Get("Fiefdom");
        image = Object.Get<RawImage>()!;
        world = Diorama.Build(Field, MainScreen.Instance!.Object, layer);
        Cast.Name(world, Cast.Star);
        foreach (FieldLot lot in FieldLibrary.Find(Field).Lots)
        {
            var site = new SceneObject(lot.Name, world) { Layer = layer };
            site.Transform.LocalPosition = lot.At;
            site.Add(new LotRenderer { Lot = lot, Marker = Buildings.First(building => building.fName == lot.Name) });
        }
        // It stays disabled: an enabled one would get the battle's post-processing, and could become the main one.
        camera = new SceneObject("Camera", world)
            .Add<Camera>(c =>
            {
                c.Enabled = false;
                c.CullingMask = 1 << layer;
                c.Atmospheric = false;
            });
    }

    /// <summary>The map's first place is reckoned from the room it has.</summary>
    protected override void OnStarted() => Object.GetUp<Canvas>()?.SettleLayout();

    protected override void OnEnabled()
    {
        world.Active = true;
        BehaviourManager.AddEvent(BehaviourManager.Mode.BeginRender, Render);
    }

    protected override void OnDisabled()
    {
        if (world.Alive) world.Active = false;
        BehaviourManager.RemoveEvent(BehaviourManager.Mode.BeginRender, Render);
        target?.Dispose();
        image.Texture = target = null;
    }

    protected override void OnDestroyed() => world.OrNull()?.Destroy();

    protected override void OnLateFrame(float delta)
    {
        float top = Look.Layout("topBar").YMax, covered = MainScreen.IsWide ? 0 : Covered;
        Vector2 room = image.Area.Size - new Vector2(0, top + covered);
        zoom = MainScreen.IsWide ? MathF.Min(room.X / Size.X, room.Y / Size.Y) : 1;
        float goal = (covered - top) / 2 - Sink * zoom;
        lift = glides && MathF.Abs(goal - lift) > .5f
            ? float.Lerp(goal, lift, MathF.Exp(-Clock.UnscaledDelta / GlideSeconds))
            : goal;
        glides = true;
        Markers.AnchoredPosition = new(0, lift);
        Markers.LocalScale = new(zoom);
        Corner.AnchoredPosition = new(Look.Space.Edge, -top - Look.Space.Edge);
    }

    private void Render(float delta)
    {
        float scale = PictureSpace.PixelsPerUnit * zoom;
        camera.Size = image.Area.Height / scale / 2;
        FieldCamera.Aim(camera.Transform, Vector3.Zero, new(0, -lift / scale));
        image.Texture = camera.Target = target = image.Fitting(target, Field);
        camera.RenderNow();
    }
}
