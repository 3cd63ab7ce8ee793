namespace Engine;

/// <summary>
/// All pages of pictures. They follow the window's size without holding up a frame, and those that are out of sight
/// make way when the pages take too much memory.
/// </summary>
public sealed class Atlas
{
    /// <summary>
    /// Frames for which a page stays in any case, so that a picture that comes and goes isn't read each time.
    /// </summary>
    internal const int Patience = 10;

    private readonly Dictionary<string, AtlasPage> pages = [];

    /// <summary>
    /// Whether a page that is new to the screen shows its small pictures while the large ones are read over several
    /// frames. Without it the first frame is sharp, and long.
    /// </summary>
    public bool SmallFirst { get; set; }

    /// <summary>
    /// Reference px above which pages out of sight are dropped. Any fight fits, with the interface around it.
    /// </summary>
    public long Budget { get; set; } = 26_000_000;

    /// <summary>Counts the frames that are drawn.</summary>
    internal long Frame { get; private set; }

    internal AtlasPage this[string name]
    {
        get => pages[name];
        set => pages[name] = value;
    }

    /// <summary>Does a frame's share of the work: it drops one page, or reads on in one.</summary>
    internal void BeginFrame()
    {
        long held = 0;
        AtlasPage? oldest = null, outgrown = null;
        foreach (AtlasPage page in pages.Values)
        {
            held += page.Held;
            if (page.Held > 0 && page.Unseen > (oldest?.Unseen ?? Patience)) oldest = page;
            if (page.Outgrown) outgrown ??= page;
        }
        if (held > Budget && oldest is not null) oldest.Drop();
        else outgrown?.Grow();
        Frame++;
    }

    internal void Drop()
    {
        foreach (AtlasPage page in pages.Values) page.Drop();
    }
}
