using System.Numerics;
using Brix.IdleGame;
using Engine;

namespace Brix;

/// <summary>Shows a double of the hero in the world, at the place where an element of the interface is seen.</summary>
public sealed class ModelPlayer : Component
{
    private const float Depth = 100;

    private SceneObject? instance;
    private Vector3? initializePos;

    [Flags]
    public enum Flags
    {
        /// <summary>It loads by itself when it is enabled.</summary>
        ManualLoad = 1,
        /// <summary>It releases by itself when it is disabled.</summary>
        ManualRelease = 2,
        LookCamera = 4,
    }

    public Flags flags { get; set; }

    /// <summary>Without one, the figure of the player's hero.</summary>
    public AssetReference playerModel { get; set; }
    public RectTransform? pivot { get; set; }
    public int layer { get; set; }

    /// <summary>Its local place when it was first asked for.</summary>
    public Vector3 InitializePos => initializePos ??= Transform.LocalPosition;

    public void Load()
    {
        if (instance.Alive()) return;
        AssetReference address = playerModel.HasKey
            ? playerModel
            : Q5.Manager.Instance.ModelOf(Player.Figure(Player.CharacterID));
        instance = address.Instantiate(Object);
        instance.Transform.LocalPosition = Vector3.Zero;
        instance.Transform.LocalRotation = Quaternion.Identity;
        Model model = instance.Get<Model>()!;
        foreach (Renderer renderer in model.Renderers) renderer.Object.Layer = layer;
        Player.ApplyCostume(model);
    }

    public void Release()
    {
        instance.OrNull()?.Destroy();
        instance = null;
    }

    /// <summary>Moves along the line of sight through the pivot, keeping its own z.</summary>
    public void UpdatePosition()
    {
        if (Cache.MainCamera is not { } camera || pivot?.Object.GetUp<Canvas>() is not { } canvas) return;
        Vector2 point = pivot.ToScreenPoint(canvas);
        Vector3 far = camera.ScreenToWorld(new(point, Depth));
        Vector3 eye = camera.ScreenToWorld(new(point, 0));
        if (VectorExtention.CutPlaneZ(far, eye, Transform.Position.Z, out Vector3 place)) Transform.Position = place;

        Vector3 toCamera = (camera.Transform.Position - Transform.Position).SetY(0);
        if (flags.HasFlag(Flags.LookCamera) && toCamera.Length() > 1e-5f)
            Transform.Rotation = Rotations.Look(toCamera, Vector3.UnitY);
    }

    protected override void OnEnabled()
    {
        if (flags.HasFlag(Flags.ManualLoad)) Load();
    }

    protected override void OnStarted() => UpdatePosition();

    protected override void OnDisabled()
    {
        if (flags.HasFlag(Flags.ManualRelease)) Release();
    }
}
