using System.Numerics;
using Brix;

namespace Engine;

/// <summary>A diorama at rest as an interface element: the slab with its props before sky, hills and table.</summary>
public sealed class DioramaImage : RoundPicture
{
    /// <summary>The least height of the sky, in px of the pictures: a low strip shows only its warm part.</summary>
    private const float SkyHeight = 380;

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
        DrawBackdrop(list, data, middle);
        list.Push(Matrix4x4.CreateScale(Scale) * Matrix4x4.CreateTranslation(new(middle, 0)));
        foreach (FieldPicture picture in data.Ground) list.Sprite(picture.Sprite, Vector2.Zero, Shown);
        foreach (FieldProp prop in farToNear)
        {
            list.Push(
                Matrix4x4.CreateScale(prop.Scale) * Matrix4x4.CreateTranslation(new(PictureSpace.Seen(prop.At), 0)));
            list.Sprite(prop.Picture.Sprite, Vector2.Zero, Shown);
            list.Pop();
        }
        list.Pop();
    }

    private void DrawBackdrop(DrawList list, FieldData field, Vector2 middle)
    {
        Rect area = Area;
        float horizon = middle.Y - field.Horizon * Scale, top = MathF.Max(area.YMax, horizon + SkyHeight * Scale);
        DrawRounded(list, field.Sky.Sprite, Rect.FromEdges(area.X, horizon, area.XMax, top));
        Sprite hills = field.Hills.Sprite;
        Vector2 size = hills.Size * Scale;
        for (float x = area.X; x < area.XMax; x += size.X)
            DrawRounded(list, hills, new(new Vector2(x, horizon - size.Y * hills.Pivot.Y), size));
        DrawRounded(list, field.Table.Sprite, Rect.FromEdges(area.X, MathF.Min(area.Y, horizon), area.XMax, horizon));
    }
}
