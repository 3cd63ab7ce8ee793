using System.Numerics;
using Brix;
using Engine;

namespace Game.Tests.Monkey;

/// <summary>
/// Chooses what to press: a control that is live, and rather one that has seldom been pressed or has just come up.
/// </summary>
internal sealed class Aim(Random random)
{
    /// <summary>What takes one away from a screen, or out of the account, is left for last.</summary>
    private static readonly string[] exits = ["Close", "Logout", "Delete"];

    private const string Guide = "Guide";

    private readonly Dictionary<string, int> pressed = [];
    private HashSet<SceneObject> known = [];

    /// <summary>The control lies under the pointer at its middle, if need be after some turns of the wheel.</summary>
    public SceneObject? Next()
    {
        SceneObject[] controls = SteppedGame.Roots.SelectMany(root => root.GetAllBelow<IPointerDown>())
            .Where(part => part is not Selectable { Usable: false })
            .Select(part => ((Component)part).Object)
            .ToArray();
        // The many cells of a list must not crowd out the one button below it.
        Dictionary<SceneObject, int> crowds = controls.CountBy(Crowd).ToDictionary();
        // PERF: looking for what lies on top is dear, so the controls are drawn by lot first, and then looked at.
        SceneObject[] drawn =
            [.. controls.OrderBy(control => Lot(Appeal(control) / Math.Sqrt(crowds[Crowd(control)])))];
        known = [.. controls];
        Dictionary<ScrollView, bool> lists = [];
        foreach (SceneObject control in drawn)
        {
            ScrollView? list = control.GetUp<ScrollView>();
            if (list is not null
                && !(lists.TryGetValue(list, out bool shows) ? shows : lists[list] = HitTest.IsOnTop(list.Object)))
                continue;
            if (!control.Alive || !HitTest.IsOnTop(control) && (list is null || !ScrollTo(control, list))) continue;
            pressed[Key(control)] = pressed.GetValueOrDefault(Key(control)) + 1;
            return control;
        }
        return null;
    }

    private static string Key(SceneObject control) =>
        $"{control.Parent?.Parent?.Name}/{control.Parent?.Name}/{control.Name}";

    private static SceneObject Crowd(SceneObject control) =>
        control.GetUp<ScrollView>()?.Object ?? control.Parent ?? control;

    private static bool ScrollTo(SceneObject control, ScrollView list)
    {
        for (int turns = 0; turns < 12; turns++)
        {
            Vector2 middle = HitTest.MiddleOf(list.Object), way = HitTest.MiddleOf(control) - middle;
            Hand.Wheel(middle, list.Vertical ? MathF.Sign(way.Y) * 2 : MathF.Sign(way.X) * -2);
            if (!control.Alive || !control.ActiveInHierarchy) return false;
            if (HitTest.IsOnTop(control)) return true;
            if (HitTest.MiddleOf(control) - middle == way) return false;
        }
        return false;
    }

    /// <summary>Of many such lots, each is the lowest as often as its weight says.</summary>
    private double Lot(double weight) => -Math.Log(1 - random.NextDouble()) / weight;

    /// <summary>The guide's bar leads somewhere else with each mission, and so never wears off.</summary>
    private double Appeal(SceneObject control)
    {
        if (control.Name == Guide) return .5;
        double fresh = IsExit(control) ? .1 : known.Contains(control) ? 1 : 5;
        return fresh / (1 + pressed.GetValueOrDefault(Key(control)));
    }

    private static bool IsExit(SceneObject control) =>
        exits.Contains(control.Name)
        || (Doors.Sheet is not null && control.Root.Name is "Main" or "Column" or "TopBar");
}
