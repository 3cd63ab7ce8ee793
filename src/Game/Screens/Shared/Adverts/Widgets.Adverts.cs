using Brix.Kit;
using Brix.UI;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

public static partial class Widgets
{
    /// <summary>
    /// Lets a button of the kit play an advert: it gets the advert's mark before its text, and a
    /// <see cref="WatchAds"/>.
    /// </summary>
    /// <param name="id">What the paying rule calls the advert.</param>
    /// <param name="reward">Runs when it was watched to the end, or at once when it is free.</param>
    /// <param name="pressed">Whether a press plays it; otherwise the screen calls <see cref="WatchAds.Watch"/>.</param>
    public static SceneObject Advertised(this SceneObject part, string id, Action reward, bool pressed = true)
    {
        part.Get(out Button button);
        Color color = button.Object.IsPrimary() ? Look.Color.TextOnGold : Look.Color.TextMain;
        // Where there are no adverts, the press itself brings something on top.
        SceneObject mark = Icon(PlatformServices.Adverts is null ? "plus" : "ad", 44, color).Named("Ad");
        SceneObject waiting = Tag("···").Named("NotReady").Pin(1, 0, 6, -14).Fitted(height: false).Hidden();
        button.Object.Holding(mark, waiting);
        mark.ToBack();
        // A button that lays nothing out, such as a side button's picture, carries the mark on its corner.
        if (button.Object.Get<HorizontalLayout>() is null) mark.Pin(0, 0, -4, -8).ToFront();
        waiting.Get<Graphic>()!.Hit = false;

        SceneEvent complete = new();
        complete.Bind(reward);
        WatchAds advert = button.Object.Add(new WatchAds { ID = id, icon = mark.Get<Image>(), notReady = waiting });
        if (button is ButtonInteractable locking) locking.onInteractable.Bind(usable => advert.IsOffered = usable);
        advert.results.Add(new(Advertising.Result.Complete, complete));
        if (pressed) button.Clicked.Bind(advert.Watch);
        return part;
    }
}
