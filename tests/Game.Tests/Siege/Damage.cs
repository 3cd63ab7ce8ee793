/*
 * Draws a random injury to one file and carries it out. Do depends on file, kind and place alone,
 * so the same Damage spoils equal copies alike, which DamageRun relies on.
 */
namespace Game.Tests.Siege;

/// <summary>Something that disks, full or failing, and hasty hands do to a file.</summary>
internal sealed record Damage(string File, string Kind, long Place)
{
    private const int Sector = 512;

    private static readonly string[] kinds = ["bit", "sector", "cut", "empty", "missing"];

    /// <param name="files">With their lengths.</param>
    public static Damage Draw(Random random, IReadOnlyDictionary<string, byte[]> files, string? spared = null)
    {
        // Sorted, so that a seed draws the same file whatever the dictionary's order.
        string[] names = [.. files.Keys.Where(name => name != spared && files[name].Length > 0).Order()];
        string file = names[random.Next(names.Length)];
        return new(file, kinds[random.Next(kinds.Length)], random.NextInt64(files[file].Length));
    }

    public void Do(string folder)
    {
        string path = Path.Combine(folder, File);
        if (Kind == "missing")
        {
            System.IO.File.Delete(path);
            return;
        }
        using var disk = new FileStream(path, FileMode.Open);
        if (Kind is "cut" or "empty")
        {
            disk.SetLength(Kind == "cut" ? Place : 0);
            return;
        }
        // A sector starts at a multiple of 512: place 1300 gives 1024.
        disk.Position = Kind == "bit" ? Place : Place / Sector * Sector;
        // For a sector, an odd place leaves these zeros; an even one brings noise seeded by the
        // place.
        byte[] bytes = new byte[Kind == "bit" ? 1 : Sector];
        if (Kind == "bit")
        {
            // Flips bit 4 for place 1300. Reading moved the position on, so it steps back before
            // the write.
            bytes[0] = (byte)(disk.ReadByte() ^ 1 << (int)(Place % 8));
            disk.Position--;
        }
        else if (Place % 2 == 0) new Random((int)Place).NextBytes(bytes);
        disk.Write(bytes);
    }

    public override string ToString() => $"{File} {Kind} at {Place}";
}
