using Engine;

namespace Gallery;

/// <summary>Something that the gallery shows in a window or takes a picture of.</summary>
public interface IShown
{
    string Name { get; }

    /// <summary>The window it is meant for.</summary>
    (int Width, int Height) Size => (1080, 1920);

    /// <summary>Seconds after which there is something to see.</summary>
    float At => .5f;

    void Show(Options options);
}

/// <summary>
/// Something that can be looked at by itself. Every entry with a constructor without arguments is found by its name;
/// one that stands for many hands them out through <see cref="IEntries"/>.
/// </summary>
public interface IEntry : IShown
{
    /// <summary>
    /// Composes its scene. <paramref name="canvas"/> lies over the whole window and takes the interface.
    /// </summary>
    void Build(SceneObject canvas);

    void IShown.Show(Options options) => Stage.Show(this, options.Language);
}

/// <summary>A row of entries made from data: one for each figure, for example.</summary>
public interface IEntries
{
    IEnumerable<IEntry> All { get; }
}
