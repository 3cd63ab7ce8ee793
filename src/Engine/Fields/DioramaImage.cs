using System.Numerics;
using Brix;

namespace Engine;

/// <summary>A diorama at rest as an interface element: the slab with its props.</summary>
public sealed class DioramaImage : Graphic
{
    private FieldData? data;
    private FieldProp[] farToNear = [];

    /// <summary>The field's name; with none, nothing is drawn.</summary>
    public string? Field
    {
        get => data?.Name;
        set
        {
            data = value is null ? null : FieldLibrary.Find(value);
            farToNear = [.. (data?.Props ?? []).OrderByDescending(prop => prop.At.Z)];
        }
    }

    /// <summary>Reference px for one px of the pictures.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>Where the field's middle lies, in parts of the rectangle from its lower left corner.</summary>
    public Vector2 Middle { get; set; } = new(.5f);

    public override void Draw(DrawList list)
    {
        if (data is null) return;
        Vector2 middle = new Vector2(Area.X, Area.Y) + Area.Size * Middle;
        list.Push(Matrix4x4.CreateScale(Scale) * Matrix4x4.CreateTranslation(new(middle, 0)));
        foreach (FieldPicture picture in data.Ground) list.Sprite(picture.Sprite, Vector2.Zero, Shown);
        foreach (FieldProp prop in farToNear)
        {
            list.Push(Matrix4x4.CreateScale(prop.Scale) * Matrix4x4.CreateTranslation(new(GroundRenderer.Ground(prop.At), 0)));
            list.Sprite(prop.Picture.Sprite, Vector2.Zero, Shown);
            list.Pop();
        }
        list.Pop();
    }
}
