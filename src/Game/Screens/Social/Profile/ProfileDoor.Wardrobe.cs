/*
 * Builds the profile's three shelves and the buttons that open them. Wardrobe makes the shelves,
 * hidden at first, and hands out each one's blueprint, which Build passes to UserWindow.
 * ShelfButtons then adds the openers, and its Open keeps at most one shelf visible, with the stats
 * showing only while none is. Shelves and openers are matched by index, so both must keep the
 * order faces, hats, costumes.
 */
using Brix.Kit;
using Brix.UI;
using Engine;
using static Brix.Kit.Parts;

namespace Brix.Q5;

// Three shelves, of faces, hats and costumes; the open one stands in the place of the stats.
internal sealed partial class ProfileDoor
{
    /// <summary>
    /// Six stats in two columns make three rows and the currencies a fourth, so a shelf is sized
    /// after four rows of facts: 4 * 88 + 24 = 376.
    /// </summary>
    private const float ShelfHeight = 4 * FactHeight + 24;
    /// <summary>
    /// Names the hats' opener and is also what ShowHats looks up, so both have to use this
    /// constant.
    /// </summary>
    private const string HatButton = "Hat";

    /// <summary>Opens the player's own profile at his hats.</summary>
    public static void ShowHats() => (Doors.Lead(Key, HatButton) as Button)?.Click();

    /// <param name="choices">The blueprint of each shelf's choices.</param>
    private static SceneObject Wardrobe(
        SceneObject popup, Action<SceneObject> pickFace, out SceneObject[] shelves, out SceneObject[] choices)
    {
        ToastCostumeCondition hint = popup.Add<ToastCostumeCondition>();
        shelves =
        [
            Shelf("Faces", hint.TryIconToast, pickFace, out SceneObject face),
            Shelf("Hats", hint.TryHelmetToast, null, out SceneObject hat),
            Shelf("Costumes", hint.TryCostumeToast, null, out SceneObject costume),
        ];
        choices = [face, hat, costume];
        return Layers(shelves);
    }

    /// <param name="explain">Tells how the choice with that picture is obtained.</param>
    private static SceneObject Shelf(
        string name, Action<Image> explain, Action<SceneObject>? picked, out SceneObject blueprint)
    {
        SceneObject cells = Flow(CellSize).With<FlowLayout>(flow => flow.Columns = 4);
        ToggleGroup group = cells.Add<ToggleGroup>();
        cells.Holding(blueprint = SceneObject.Template(Choice));
        return Well(cells).Aligned(.5f, .5f).Height(ShelfHeight).Named(name).Hidden();

        SceneObject Choice()
        {
            SceneObject choice = Cell(1, "face_hero").Get(out ItemCell cell);
            choice.Choosable(group: group).Get(out ToggleInteractable toggle);
            choice.Find("Lock")!.Clickable(() => explain(cell.Picture)).Get<Image>()!.HitMargin = CellSize * .32f;
            toggle.onInteractable.Bind(owned =>
            {
                cell.Owned = owned;
                cell.Grade = owned ? 1 : 0;
            });
            toggle.Changed.Bind(on =>
            {
                if (on) picked?.Invoke(choice);
            });
            return choice;
        }
    }

    /// <summary>A button opens its shelf, and shuts it again.</summary>
    private static SceneObject ShelfButtons(UserWindow window, SceneObject facts, SceneObject[] shelves)
    {
        SceneObject line = Line(Look.Space.Tight);
        line.Holding(
            Opener("얼굴", "face_hero", 0).Named("Face"),
            Opener("모자", "hat_gat", 1).Named(HatButton),
            Opener("옷", "costume_feast", 2).Named("Costume"));
        foreach (SceneObject shelf in shelves) shelf.Add(new Unfolded { Fold = () => Open(null) });
        // Whichever player the window turns to, the shelves fold and the stats come back.
        window.onSelf.Bind(() => Open(null));
        window.onAnother.Bind(() => Open(null));
        return line;

        SceneObject Opener(string text, string icon, int shelf) =>
            Secondary(() => Open(shelves[shelf].Active ? null : shelf),
                Icon(icon, 56),
                Heading(Words.Of("프로필/" + text)).Unbroken(),
                Icon("close", 28, Look.Color.Gold).Named("Shut").Hidden()).GrowX();

        void Open(int? open)
        {
            // A null open equals no index, so all shelves and their "Shut" icons hide. Open(1)
            // shows the hats alone.
            for (int i = 0; i < shelves.Length; i++)
                shelves[i].Active = line.Children[i].Find("Shut")!.Active = i == open;
            facts.Active = open is null;
        }
    }
}
