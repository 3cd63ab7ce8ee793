using Engine;

namespace Gallery;

/// <summary>
/// Something that can be looked at by itself. Every entry with a constructor without arguments is found by its name;
/// one that stands for many hands them out through <see cref="IEntries"/>.
/// </summary>
public interface IEntry
{
    string Name { get; }

    /// <summary>The window it is meant for.</summary>
    (int Width, int Height) Size => (1080, 1920);

    /// <summary>Seconds after which there is something to see.</summary>
    float At => .5f;

    /// <summary>Composes its scene. <paramref name="canvas"/> lies over the whole window and takes the interface.</summary>
    void Build(SceneObject canvas);
}

/// <summary>A row of entries made from data: one for each figure, for example.</summary>
public interface IEntries
{
    IEnumerable<IEntry> All { get; }
}
