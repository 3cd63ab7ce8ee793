namespace Brix;

/// <summary>
/// A table of subtitles and their voices. While anybody uses it, it stands in the data root under its file's name.
/// </summary>
public sealed class SubtitlesAsset
{
    private int loadCount;
    private string loadName = "";
    private DictionaryObject? dictionary;

    /// <summary>The path of the file.</summary>
    public string table { get; init; } = "";

    /// <summary>Where the text of each index is found.</summary>
    public DataReference[] subtitles { get; init; } = [];

    public DictionaryObject? LoadTable()
    {
        if (++loadCount > 1 || dictionary is not null) return dictionary;
        dictionary = Assets.Instance!.LoadData(table) as DictionaryObject;
        loadName = Path.GetFileNameWithoutExtension(table);
        Data.Root[loadName] = dictionary;
        return dictionary;
    }

    public void Release()
    {
        if (--loadCount >= 1) return;
        if (loadName.Length > 0) Data.Root.Remove(loadName);
        loadName = "";
        dictionary = null;
    }

    public string Subtitles(int index) => (uint)index < (uint)subtitles.Length ? subtitles[index].Get("") : "";
}
