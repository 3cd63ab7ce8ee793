using Engine;

namespace Brix;

/// <summary>
/// The way to a page of a screen that several share. The page brings its own tab; the host only holds the
/// <see cref="Pages"/>.
/// </summary>
/// <param name="host">The door of the screen, or of the page, in which it stands.</param>
/// <param name="order">Its place among the tabs.</param>
/// <param name="title">Where below "String" the text of its tab is found.</param>
public abstract class PageDoor(string name, string host, int order, string title) : Door(name, DoorKind.Page)
{
    public string Host => host;
    public int Order => order;
    public string Title => title;

    /// <summary>Adds to its tab what that shows beside the title, also while the page itself isn't built.</summary>
    public virtual void Dress(SceneObject tab) { }
}
