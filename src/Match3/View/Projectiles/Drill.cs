using System.Numerics;
using Brix.Match3;
using Engine;
using static MapDesign.Extention;

namespace Match3Projectile;

/// <summary>
/// Follows a line drill and takes over its end: one of its two events must lead to the view's release,
/// or the board never rests.
/// </summary>
public sealed class Drill : Component
{
    private ViewObject obj = null!;
    private ProjectileStraight? projectileStraight;

    /// <summary>What is moved and what is turned; its own object unless others are named.</summary>
    public Transform position { get => field ?? Transform; set; }
    public Transform rotation { get => field ?? Transform; set; }

    public SceneEvent onCollisionBlock { get; } = new();
    public SceneEvent onOffScreen { get; } = new();

    protected override void OnCreated()
    {
        obj = this.View();
        obj.onInitialized.Bind(OnInitialized);
    }

    private void OnInitialized()
    {
        ProjectileStraight drill = projectileStraight = this.Fired<ProjectileStraight>();
        drill.onUpdatePosition += OnPosition;
        drill.onCollisionBlock += OnCollisionBlock;
        drill.onReleased += _ => projectileStraight = null;
        drill.onOffScreen += onOffScreen.Raise;
        drill.menualRelease = true;
        OnPosition((Vector3)drill.position);
        rotation.Rotation = drill.Direction.ToVector3().Facing();
        obj.onReleased.Add(() => projectileStraight?.Release());
    }

    private void OnPosition(Vector3 at) => position.Position = at;

    private void OnCollisionBlock()
    {
        projectileStraight?.onUpdatePosition -= OnPosition;
        onCollisionBlock.Raise();
    }
}
