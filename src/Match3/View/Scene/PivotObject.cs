using System.Numerics;
using Engine;
using MapDesign;

namespace Brix.Match3;

/// <summary>
/// Follows one board object from its making to its release: carries its tile view, and spawns
/// the effects of its events.
/// </summary>
public sealed class PivotObject : ViewObject
{
    public static Dictionary<BoardObject, PivotObject> ObjectPivots { get; } = [];

    /// <summary>None while the pivot is free.</summary>
    public BoardObject? fieldObject { get; private set; }

    public TileObject? tileObject { get; private set; }

    /// <summary>Makes the template of all pivots.</summary>
    public static PivotObject CreateOrigin(SceneObject parent) =>
        SceneObject.Blueprint("Pivot", pivot => pivot.Add<PivotObject>(), parent, active: false).Get<PivotObject>()!;

    public static TileObject? ViewOf(BoardObject obj) => ObjectPivots.GetValueOrDefault(obj)?.tileObject;

    public override void Initialize()
    {
        base.Initialize();
        if (Blackboard.Current is { } obj) Transform.Position = (Vector3)obj.FieldPosition;
    }

    public void AddObject(BoardObject obj)
    {
        Blackboard.Current = obj;
        tileObject = Manager.Instance!.CreateObject(obj.Tile, Object).Object.Get<TileObject>();
        tileObject?.Transform.LocalPosition = Vector3.Zero;
        Blackboard.Current = null;
        SetFieldObject(obj);
    }

    public void SetFieldObject(BoardObject obj)
    {
        fieldObject = obj;
        ObjectPivots.Add(obj, this);
        obj.onUpdateFieldPosition += OnObjectUpdate;
        obj.onReleased += OnObjectRelease;
        obj.onTransform += OnObjectonTransform;
        obj.AddEvent(OnObjectEvent);
    }

    /// <summary>Lets the pivot follow its object's place, or leaves it to somebody else.</summary>
    public void BindObjectUpdate(bool bind)
    {
        if (fieldObject is null) return;
        fieldObject.onUpdateFieldPosition -= OnObjectUpdate;
        if (bind) fieldObject.onUpdateFieldPosition += OnObjectUpdate;
    }

    public override void Release()
    {
        Forget();
        for (int i = Object.Children.Count - 1; i >= 0; i--) Object.Children[i].Get<ViewObject>()?.Release();
        tileObject = null;
        base.Release();
    }

    public void OnObjectUpdate(Position position) => Transform.LocalPosition = (Vector3)position;

    private void OnObjectonTransform(BoardObject obj)
    {
        Blackboard.OnReleaseObject(tileObject, fieldObject!, release: false);
        Forget();
        if (tileObject is { _object: var view })
        {
            System.Action? transmuted = view.onTransmute;
            view.onTransmute = null;
            transmuted?.Invoke();
            if (obj.Tile.Sprite.Length > 0) Manager.Dress(tileObject, obj, obj.Tile);
        }
        SetFieldObject(obj);
    }

    private void OnObjectRelease(BoardObject obj)
    {
        Blackboard.OnReleaseObject(tileObject, obj, release: true);
        Release();
    }

    private void OnObjectEvent(ObjectEvent e)
    {
        if (fieldObject?.Tile.EffectOf(e) is not { } template) return;
        ViewBlackboard.current = tileObject;
        template.DequeuePool(Hierarchy.EffectPivot, Vector3.Zero, NetworkID.FromTilePosition(fieldObject.TilePosition));
        ViewBlackboard.current = null;
    }

    private void Forget()
    {
        if (fieldObject is not { } obj) return;
        if (ViewBlackboard.swapFrom == tileObject) ViewBlackboard.swapFrom = null;
        ObjectPivots.Remove(obj);
        obj.onUpdateFieldPosition -= OnObjectUpdate;
        obj.onReleased -= OnObjectRelease;
        obj.onTransform -= OnObjectonTransform;
        obj.RemoveEvent(OnObjectEvent);
        fieldObject = null;
    }
}
