using System.Numerics;
using Engine;

namespace MapDesign;

/// <summary>
/// Shows one tile: its plain sprite, or a sprite of several parts in its place.
/// Effects may hide it while they stand in for it.
/// </summary>
public class TileObject : Component
{
    private const float NoWave = 1e-10f;

    private int hide;

    public required SpriteRenderer spriteRenderer { get; init; }

    /// <summary>Plays the fall and the wave.</summary>
    public required Animator _animator { get; init; }

    public ViewObject _object { get; private set; } = null!;
    public Sprite? shareSprite { get; private set; }

    /// <summary>The sprite of several parts that is shown, if any, and its template.</summary>
    public SpriteObject? spriteObject { get; private set; }
    public SceneObject? spriteOrigin { get; private set; }

    /// <summary>What effects read and move for this tile.</summary>
    public Transform pivot { get; set; } = null!;

    public int SortingOrder => spriteRenderer.SortingOrder;

    public virtual bool Show
    {
        get => spriteObject?.Show ?? spriteRenderer.Enabled;
        set
        {
            if (spriteObject is not null) spriteObject.Show = value;
            else spriteRenderer.Enabled = value;
        }
    }

    public void SetSprite(Sprite? sprite, SceneObject? spriteOrigin, int sortingOrder)
    {
        shareSprite = sprite;
        spriteRenderer.Sprite = sprite;
        spriteRenderer.SortingOrder = sortingOrder;
        ReleaseSpriteObject();
        spriteRenderer.Enabled = spriteOrigin is null;
        if (spriteOrigin is null) return;
        this.spriteOrigin = spriteOrigin;
        spriteObject = SpriteObject.Spawn(spriteOrigin, Object, _object, () => spriteObject = null);
    }

    public void ReleaseSpriteObject()
    {
        spriteObject?._object.Release();
        spriteObject = null;
    }

    /// <summary>Asks for the tile to be hidden, or takes that back. It shows again when nobody asks any more.</summary>
    public void HideIncrease(bool hide)
    {
        if (!Enabled) return;
        this.hide += hide ? 1 : -1;
        Show = this.hide == 0;
    }

    public void FallStart()
    {
        _animator.Set(Blackboard.animatorWaveTrigger, false);
        _animator.Set(Blackboard.animatorFall, true);
    }

    public void FallEnd(Vector2 direction)
    {
        _animator.Set(Blackboard.animatorWaveTrigger, false);
        _animator.Set(Blackboard.animatorFallX, direction.X);
        _animator.Set(Blackboard.animatorFallY, direction.Y);
        _animator.Set(Blackboard.animatorFall, false);
    }

    public void ShockWave(Vector2 wave)
    {
        if (wave.LengthSquared() < NoWave) return;
        _animator.Set(Blackboard.animatorWaveX, wave.X);
        _animator.Set(Blackboard.animatorWaveY, wave.Y);
        _animator.Trigger(Blackboard.animatorWaveTrigger);
    }

    protected override void OnCreated()
    {
        _object = this.View();
        pivot = Transform;
    }

    protected override void OnDisabled()
    {
        hide = 0;
        shareSprite = null;
        spriteObject = null;
        spriteOrigin = null;
        pivot = Transform;
    }
}
