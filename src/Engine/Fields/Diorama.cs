namespace Engine;

/// <summary>Builds a field as a tree of objects. Figures stand among its props wherever they are in the scene.</summary>
public static class Diorama
{
    private const int Behind = -100, Below = -90, Above = 100;

    /// <summary>The field's root lies on its middle. Its "Ground" carries the plate with the stage's name.</summary>
    public static SceneObject Build(string field, SceneObject? parent = null)
    {
        FieldData data = FieldLibrary.Find(field);
        var root = new SceneObject(data.Name, parent);
        new SceneObject("Backdrop", root).Add<BackdropRenderer>(r => (r.Field, r.SortingOrder) = (data, Behind));
        new SceneObject("Ground", root).Add<GroundRenderer>(r => (r.Field, r.SortingOrder) = (data, Below));
        var props = new SceneObject("Props", root);
        foreach (FieldProp prop in data.Props) Place(prop, props);
        new SceneObject("Lights", root).Add<LightRenderer>(r => (r.Field, r.SortingOrder) = (data, Above));
        return root;
    }

    private static void Place(FieldProp prop, SceneObject parent)
    {
        var thing = new SceneObject(prop.Picture.Key[(prop.Picture.Key.LastIndexOf('/') + 1)..], parent);
        thing.Transform.LocalPosition = prop.At with { Y = 0 };
        thing.Transform.LocalScale = new(prop.Scale);
        thing.Add<PropRenderer>(r => (r.Picture, r.Lift, r.Spin, r.Breath) = (prop.Picture, prop.At.Y / prop.Scale, prop.Spin, prop.Breath));
    }
}
