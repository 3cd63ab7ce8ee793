using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

/// <summary>The place in a screen for the pages that name it as their host, below a tab for each.</summary>
public sealed class Pages : Component
{
    private readonly Dictionary<string, Toggle> tabs = [];

    internal SceneObject Place { get; private set; } = null!;

    public static SceneObject Of(Door host)
    {
        SceneObject[] tabs = [.. Doors.PagesOf(host.Name).Select(TabOf)];
        SceneObject part = Column(Look.Space.Gap,
            Tabs(tabs),
            Layers().Named("Pages").Grow().Get(out SceneObject place)).Grow();

        Pages pages = part.Add(new Pages { Place = place });
        foreach (SceneObject tab in tabs) pages.tabs[tab.Name] = tab.Get<Toggle>()!;
        return part;
    }

    internal void Mark(string page) => tabs[page].SetQuietly(true);

    // A tab whose door refused has switched itself on all the same.
    protected override void OnLateFrame(float delta)
    {
        foreach ((string page, Toggle tab) in tabs)
            if (!tab.IsOn && Doors.IsOpen(page)) tab.SetQuietly(true);
    }

    private static SceneObject TabOf(PageDoor page)
    {
        SceneObject tab = Tab("", Turn).AsWideAsItsName();
        page.Dress(tab.Named(page.Name).Saying("String/" + page.Title).Dotted(page.Dots));
        return tab;

        void Turn(bool on)
        {
            if (on) Doors.Open(page.Name);
        }
    }
}
