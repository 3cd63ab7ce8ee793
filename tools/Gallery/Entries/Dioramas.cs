using Engine;

namespace Gallery.Entries;

/// <summary>The dioramas without a fight: the title's, and the map of the fiefdom with its buildings grown to the last grade.</summary>
public sealed class Dioramas : IEntries
{
    public IEnumerable<IEntry> All => [new DioramaView("title", "../title/title"), new DioramaView("fiefdom", "fiefdom")];
}

/// <summary>One diorama as it stands.</summary>
public sealed class DioramaView(string name, string file) : IEntry
{
    public string Name => "field " + name;
    public (int Width, int Height) Size => (1080, 1300);

    public void Build(SceneObject canvas)
    {
        Diorama.Build(file);
        foreach (FieldLot lot in FieldLibrary.Find(file).Lots)
        {
            var building = new SceneObject(lot.Name);
            building.Transform.LocalPosition = lot.At;
            building.Add<PropRenderer>(p => p.Picture = lot.Pictures[^1]);
        }
        new SceneObject("Camera") { Tag = "MainCamera" }.Add<FieldCamera>(c => c.Free = FieldFight.Free);
    }
}
