using Brix.Kit;
using Engine;
using static Brix.Kit.Parts;

namespace Brix;

public static partial class Widgets
{
    /// <summary>The gold button into a field that costs a ticket, with the ticket's picture and count.</summary>
    /// <param name="series">For <see cref="Promise"/>.</param>
    internal static SceneObject TicketEntry(out Image ticket, out Label price, out Label series) =>
        Primary(null,
            Column(0,
                Heading(Words.Of("화면/버튼/입장"), Look.Color.TextOnGold).Center().Unbroken(),
                Small("", Look.Color.TextOnGold).Center().Unbroken().Hidden().Get(out series)),
            Icon("gold", 56).Get(out ticket),
            Heading("", Look.Color.TextOnGold).Unbroken().Get(out price))
            .Named("Enter").Height(104).GrowX(1.5f);

    /// <summary>One press may use several tickets, and says so before.</summary>
    internal static void Promise(this Label series, long runs)
    {
        series.Object.Active = runs > 1;
        series.Text = Words.Of("모험/이어서", runs);
    }

    /// <summary>The block that <see cref="TicketRefill"/> fills.</summary>
    internal static SceneObject TicketAdvert(string id, Action reward, out Label count) =>
        Line(0,
            Secondary(null,
                Icon("gold", 56).Named(TicketRefill.Picture),
                Heading("", Look.Color.GoldText).Unbroken().Get(out count))
                .Named("Refill").Height(104).Advertised(id, reward).Excusing("소환/광고끝"))
            .Hidden();

    /// <summary>
    /// Makes a row or tile named by its key in a table one of a choice. It is locked until its "조건" hold, and the dot
    /// that it gets then goes when it is chosen.
    /// </summary>
    /// <param name="reason">Gets what is still missing, in the player's words.</param>
    /// <param name="open">Told whether they hold.</param>
    internal static SceneObject Unlockable(
        this SceneObject part, string table, ToggleGroup group, Label reason, Action<bool> open, Action chosen)
    {
        SceneObject rim = RowOn().Named("Chosen").Cover();
        part.Holding(rim);
        rim.ToBack();
        part.Add<TapLook>();
        part.Add<FocusRim>();
        Toggle toggle = part.Add<ToggleInteractable>(t =>
        {
            t.Sound = "tab";
            t.ShownOn = rim;
            t.Group = group;
        });
        toggle.Changed.Bind(on =>
        {
            if (!on) return;
            Notifications.Instance!.RemoveNotification($"{table}/{part.Name}/조건".ToCachedKeys());
            chosen();
        });
        part.WhenLocked(() => Toast.Show(Unlocking(reason)));
        string path = table + "/{Name}/조건";
        return part.Dotted(path).Requiring(path, holds => open(toggle.Interactable = holds), reason);
    }

    /// <summary>Darkens a picture and puts a lock on it.</summary>
    internal static SceneObject Veil() =>
        Layers(
            Thumb(Content.Catalogue.WhiteBeside("look/ui/panel")).Tint(Look.Color.Night2.WithAlpha(.72f)).Cover(),
            Icon("lock", 64).Pin(.5f, .5f)).Named("Veil").Cover();

    /// <summary>Stands in the place of a list's detail while all of the list is locked.</summary>
    internal static SceneObject NothingOpen(string icon, string text) =>
        Well(EmptyNote(icon, text).GrowX()).Named("NothingOpen").Padded(new(Look.Space.Edge));
}
