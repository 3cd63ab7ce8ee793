namespace Brix;

/// <summary>
/// Where data files come from: the program's catalogue or the server's folder. Keys are looked up, never joined into a
/// path.
/// </summary>
public interface IDataSource
{
    /// <summary>The bytes stored under a key such as "Assets/Data/Items.bytes"; null when there are none.</summary>
    byte[]? Read(string key);
}
