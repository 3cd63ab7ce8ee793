/*
 * Lets tweens read and write an object's colour without knowing which component draws it. Of picks
 * that component, and Color then switches on its type at each access, so a further kind needs a
 * branch in Of and in both accessors.
 */
using Engine;

namespace Brix;

/// <summary>
/// The colour that an object is drawn with, whatever draws it: an interface element, a sprite or another renderer.
/// </summary>
internal readonly struct Paint
{
    private readonly Component target;

    private Paint(Component target) => this.target = target;

    /// <summary>
    /// The first match wins: with a Graphic and a SpriteRenderer on one object, only the Graphic is
    /// painted. Null when none is found.
    /// </summary>
    public static Paint? Of(SceneObject owner) =>
        owner.Get<Graphic>() is { } graphic ? new(graphic)
        : owner.Get<SpriteRenderer>() is { } sprite ? new(sprite)
        : owner.Get<MeshRenderer>() is { } mesh ? new(mesh)
        : owner.Get<FigureRenderer>() is { } figure ? new(figure)
        : null;

    public Color Color
    {
        get => target switch
        {
            Graphic graphic => graphic.Color,
            SpriteRenderer sprite => sprite.Color,
            MeshRenderer mesh => mesh.Color,
            FigureRenderer figure => figure.Puppet.Color,
            _ => default,
        };
        set
        {
            switch (target)
            {
                case Graphic graphic: graphic.Color = value; break;
                case SpriteRenderer sprite: sprite.Color = value; break;
                case MeshRenderer mesh: mesh.Color = value; break;
                case FigureRenderer figure: figure.Puppet.Color = value; break;
            }
        }
    }
}
