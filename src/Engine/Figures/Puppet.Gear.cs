using System.Numerics;
using Brix;

namespace Engine;

public sealed partial class Puppet
{
    /// <summary>What a part shows after dressing. A picture's outline has the same place and size.</summary>
    private struct PartLook
    {
        public PartPictures? Pictures;
        public Dictionary<string, PictureLook>? Others;
        public PictureLook Own;
        public Vector2 At;
        public uint Color;
        public bool Hidden;
    }

    private readonly record struct PictureLook(Sprite Picture, Sprite? Line);

    private readonly Dictionary<string, (GearData Piece, Color Color)> worn = [];
    private readonly HashSet<string> hidden = [];

    /// <summary>
    /// The pieces put on, with their colours: together with the figure's name all that makes up its look.
    /// </summary>
    public IEnumerable<(string Gear, Color Color)> Worn => worn.Values.Select(w => (w.Piece.Name, w.Color));

    /// <summary>Puts on a piece in place of what its slot held. The colour multiplies the piece's own.</summary>
    public void Wear(string gear, Color? color = null)
    {
        if (!FigureLibrary.Gear.TryGetValue(gear, out GearData? piece))
            throw new KeyNotFoundException($"There is no gear \"{gear}\": see look/figures/gear.json for the names.");
        worn[piece.Slot] = (piece, color ?? Color.White);
        Dress();
    }

    /// <summary>Draws nothing of a slot, whatever is worn there, or shows it again.</summary>
    public void Hide(string slot, bool hide)
    {
        if (hide ? hidden.Add(slot) : hidden.Remove(slot)) Dress();
    }

    /// <summary>The piece that was put on in a slot, and its colour.</summary>
    public (string Gear, Color Color)? PieceOf(string slot) =>
        worn.TryGetValue(slot, out var w) ? (w.Piece.Name, w.Color) : null;

    /// <summary>The first picture of what a slot holds, hidden or not, and its colour; none when it is empty.</summary>
    public (Sprite Picture, Color Color)? PictureOf(string slot)
    {
        for (int i = 0; i < looks.Length; i++)
        {
            if (Data.Parts[i].Slot != slot || looks[i].Pictures is null) continue;
            return (looks[i].Own.Picture, worn.TryGetValue(slot, out var piece) ? piece.Color : Color.White);
        }
        return null;
    }

    private void Dress()
    {
        placed = false;
        for (int i = 0; i < looks.Length; i++)
        {
            FigurePart part = Data.Parts[i];
            PartPictures? pictures = part.Pictures;
            Vector2 at = part.At;
            Color color = Color.White;
            if (worn.TryGetValue(part.Slot, out var piece))
            {
                GearPart? brought = piece.Piece.Parts.GetValueOrDefault(part.Name);
                pictures = brought?.Pictures;
                at = brought?.At ?? at;
                color = piece.Color;
            }
            looks[i] = new()
            {
                Pictures = pictures,
                At = at,
                Color = color.Packed,
                Hidden = hidden.Contains(part.Slot),
            };
            if (pictures == null) continue;
            looks[i].Own = Look(pictures.Picture, pictures.Line);
            if (pictures.Others.Count > 0)
                looks[i].Others = pictures.Others.ToDictionary(o => o.Key, o => Look(o.Value, pictures.Line));
        }
    }

    private static PictureLook Look(string picture, bool line)
    {
        string key = "look/figures/" + picture;
        return new(Content.Sprite(key), line ? Content.Sprite(key + "_line") : null);
    }
}
