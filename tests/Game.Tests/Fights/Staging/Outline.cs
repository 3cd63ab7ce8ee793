/*
 * Works out how much of a fighter is covered by those in front of him. Of draws a fresh copy of
 * the creature's puppet through the recording device, turns the drawn corners into two grids, with
 * and without what is carried, and keeps them for that figure and facing. Hidden shifts the grids
 * by the places where the creatures are seen and counts the body cells that another's whole grid
 * covers.
 */
using System.Numerics;
using Brix.IdleGame;
using Brix.Q5;
using Engine;
using Engine.Backend;

namespace Game.Tests.Fights.Staging;

/// <summary>What a figure at rest covers of the picture, in small cells around its ground point.</summary>
internal sealed class Outline
{
    /// <summary>
    /// Left, Low, Across and Up count cells of 6 units. The grid thus spans -180 to 180 across and
    /// -60 to 360 up from the ground point.
    /// </summary>
    private const int Cell = 6, Left = -30, Low = -10, Across = 60, Up = 70;

    /// <summary>Nobody is known by these alone.</summary>
    private static readonly string[] carried = ["weapon", "shield", "cloak"];

    private static readonly Dictionary<(string Figure, bool FacesLeft), Outline> known = [];

    private readonly bool[] whole, body;

    private Outline(Puppet puppet)
    {
        // The whole figure has to be drawn before the slots are hidden. They stay hidden, so the
        // puppet must be a copy and not the one on show.
        whole = Cells(puppet);
        foreach (string slot in carried) puppet.Hide(slot, true);
        body = Cells(puppet);
    }

    public static Outline Of(CreatureBehaviour creature)
    {
        Puppet shown = creature.Controller.Model!.Puppet;
        (string, bool) key = (shown.Data.Name, shown.FacesLeft);
        if (!known.TryGetValue(key, out Outline? outline))
            known[key] = outline = new(new(shown.Data) { FacesLeft = shown.FacesLeft });
        return outline;
    }

    /// <summary>The share of a creature that others hide, who stand in front of it.</summary>
    public static double Hidden(CreatureBehaviour creature, ReadOnlySpan<CreatureBehaviour> others)
    {
        Outline own = Of(creature);
        var covers = new (Outline Outline, int Right, int Up)[others.Length];
        (int x, int y) = Place(creature);
        for (int i = 0; i < others.Length; i++)
        {
            (int otherX, int otherY) = Place(others[i]);
            // Leads from a cell of the creature to the same spot in the other's grid: seen at
            // columns 10 and 7, the shift is 3, and own column 30 is the other's 33.
            covers[i] = (Of(others[i]), x - otherX, y - otherY);
        }
        int all = 0, hidden = 0;
        for (int up = 0; up < Up; up++)
            for (int right = 0; right < Across; right++)
            {
                // Only the body needs to be seen, while the others hide it with all that they
                // carry.
                if (!own.body[up * Across + right]) continue;
                all++;
                if (covers.Any(cover => cover.Outline.Covers(right + cover.Right, up + cover.Up))) hidden++;
            }
        return (double)hidden / all;
    }

    private static (int X, int Y) Place(CreatureBehaviour creature)
    {
        Vector2 at = PictureSpace.Seen(creature.Position) / Cell;
        return ((int)MathF.Round(at.X), (int)MathF.Round(at.Y));
    }

    private static IEnumerable<Vertex> Draw(Puppet puppet)
    {
        Graphics.BeginFrame();
        var list = new DrawList();
        list.Begin(Matrix4x4.Identity, new(0, 0, 100, 100));
        puppet.Draw(list, new(Manager.Instance.FigureScale));
        list.End();
        Graphics.EndFrame();
        // The vertices are read from the device's batches only as the caller walks them, which has
        // to happen before the next drawing. Cells does so at once.
        return ((Recording)Graphics.Device).Batches.SelectMany(batch => batch.Vertices);
    }

    private static bool[] Cells(Puppet puppet)
    {
        var cells = new bool[Across * Up];
        foreach (Vertex[] corners in Draw(puppet).Chunk(4)) Fill(cells, corners);
        return cells;
    }

    /// <summary>Takes a picture's corners from the lower left one clockwise. What it shows has round corners.</summary>
    private static void Fill(bool[] cells, Vertex[] corners)
    {
        Vector3 corner = corners[0].Position;
        Vector3 width = corners[3].Position - corner, height = corners[1].Position - corner;
        // Maps the unit square onto the picture, so the inverse tells where in the picture a
        // cell's middle lies. A picture without area has no inverse and fills nothing.
        Matrix3x2 place = new(width.X, width.Y, height.X, height.Y, corner.X, corner.Y);
        if (!Matrix3x2.Invert(place, out Matrix3x2 back)) return;
        for (int up = 0; up < Up; up++)
            for (int right = 0; right < Across; right++)
            {
                Vector2 middle = new Vector2(Left + right + .5f, Low + up + .5f) * Cell,
                    aside = Vector2.Abs(Vector2.Transform(middle, back) * 2 - Vector2.One);
                // Here aside is 0 at the picture's centre and 1 at its edges. At (.9, 0) the sum
                // is .73 and the cell is filled; at (.9, .9) it is 1.46, in the cut-off corner.
                if (MathF.Pow(aside.X, 3) + MathF.Pow(aside.Y, 3) <= 1) cells[up * Across + right] = true;
            }
    }

    /// <summary>
    /// A shifted cell may lie outside the grid and is then uncovered. Without the check of the
    /// column, it would be looked up in a neighbouring row.
    /// </summary>
    private bool Covers(int right, int up) =>
        right >= 0 && up >= 0 && right < Across && up < Up && whole[up * Across + right];
}
