/*
 * Keeps vectors, matrices and textures in three tables keyed by a number that stands for the name.
 * Calls by name go through Id first, then use the same tables as calls by number. Floats and
 * colours are stored as vectors, so under one name the last of them set wins, while a matrix or
 * texture of that name stays beside it.
 */
using System.Numerics;
using Brix;

namespace Engine;

/// <summary>Named values that shaders read. A name is turned into a number once, with <see cref="Id"/>.</summary>
public class ShaderValues
{
    /// <summary>
    /// Shared by all instances and never emptied, so a number once handed out stays valid, even
    /// after Clear.
    /// </summary>
    private static readonly Dictionary<string, int> Ids = [];

    private readonly Dictionary<int, Vector4> vectors = [];
    private readonly Dictionary<int, Matrix4x4> matrices = [];
    private readonly Dictionary<int, Texture> textures = [];

    public static int Id(string name)
    {
        // Count is read before the name is added: the first name gets 0, the next 1.
        if (!Ids.TryGetValue(name, out int id)) Ids.Add(name, id = Ids.Count);
        return id;
    }

    public void Set(int id, float value) => vectors[id] = new(value, 0, 0, 0);
    public void Set(int id, Vector4 value) => vectors[id] = value;
    public void Set(int id, Color value) => vectors[id] = new(value.R, value.G, value.B, value.A);
    public void Set(int id, in Matrix4x4 value) => matrices[id] = value;

    public void Set(int id, Texture? value)
    {
        // Null takes the entry out, so TryGet then returns false.
        if (value == null) textures.Remove(id);
        else textures[id] = value;
    }

    public void Set(string name, float value) => Set(Id(name), value);
    public void Set(string name, Color value) => Set(Id(name), value);
    public void Set(string name, in Matrix4x4 value) => Set(Id(name), value);
    public void Set(string name, Texture? value) => Set(Id(name), value);

    public bool TryGet(int id, out Vector4 value) => vectors.TryGetValue(id, out value);
    public bool TryGet(int id, out Matrix4x4 value) => matrices.TryGetValue(id, out value);
    public bool TryGet(int id, out Texture? value) => textures.TryGetValue(id, out value);

    /// <summary>
    /// A name without a value gives 0, just like a stored 0; only TryGet tells them apart.
    /// </summary>
    public float Float(string name) => vectors.GetValueOrDefault(Id(name)).X;
    public Vector4 Vector(string name) => vectors.GetValueOrDefault(Id(name));
    public Texture? Texture(string name) => textures.GetValueOrDefault(Id(name));

    public Color Color(string name)
    {
        Vector4 v = Vector(name);
        return new(v.X, v.Y, v.Z, v.W);
    }

    public void Clear()
    {
        vectors.Clear();
        matrices.Clear();
        textures.Clear();
    }

    private protected void CopyFrom(ShaderValues other)
    {
        // Merges: values found only here stay, and textures are shared, not duplicated.
        foreach (var (id, value) in other.vectors) vectors[id] = value;
        foreach (var (id, value) in other.matrices) matrices[id] = value;
        foreach (var (id, value) in other.textures) textures[id] = value;
    }
}
