using System.Numerics;
using Engine;

namespace Brix;

/// <summary>
/// Draws a ribbon behind a moving object: a short line on the object is noted at every fixed step, and the last of them
/// are the rows of a mesh, with rounded rows in between if wanted.
/// </summary>
public partial class BrixTrail : Component
{
    private SceneObject trailGo = null!;
    private Mesh mesh = null!;
    private Routine? update;

    public Material? material { get; set; }

    /// <summary>Seconds that the trail reaches back.</summary>
    public float duration { get; set; } = 1;

    /// <summary>Rows put between two noted ones, to round the corners.</summary>
    public int corner { get; set; }

    /// <summary>The line, as the object itself sees it.</summary>
    public Vector3[] points { get; set; } = [Vector3.Zero, Vector3.UnitZ];

    protected override void OnCreated()
    {
        mesh = new([], [], "Trail Effect");
        trailGo = new SceneObject(Object.Name + "Trail") { Active = false, Layer = Object.Layer };
        Scenes.KeepAcrossScenes(trailGo);
        trailGo.Add<MeshRenderer>(r =>
        {
            r.Mesh = mesh;
            if (material is not null) r.SharedMaterial = material;
        });
    }

    protected override void OnEnabled()
    {
        trailGo.Active = true;
        // The tolerance keeps 1 s at 60 steps from having 59 of them.
        Initialize((int)(duration / Clock.FixedStep + 1e-3f));
    }

    protected override void OnLateFrame(float delta)
    {
        for (int i = 0; i < vertices.Length; i++) mesh.Vertices[i].Position = vertices[i];
        mesh.UpdateBounds();
    }

    protected override void OnDisabled()
    {
        if (trailGo.Alive()) trailGo.Active = false;
        Stop(update);
        update = null;
    }

    protected override void OnDestroyed() => trailGo.DestroyNow();
}
