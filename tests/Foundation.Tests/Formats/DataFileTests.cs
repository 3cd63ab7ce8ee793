/*
 * Checks how Parser writes, scrambles and loads data files, using a dictionary in memory as the
 * data source. With stores a file under its key and returns the folder, so that calls can be
 * chained; entries set directly hold raw bytes that Parser.Write never made. LoadPatch is asked
 * for a .csv or .json name, finds the .bytes file in its place and lays the file of the language
 * over it.
 */
namespace Brix.Tests;

public class DataFileTests
{
    private static readonly byte[] keys = "a key of some length"u8.ToArray();

    private sealed class Folder : Dictionary<string, byte[]>, IDataSource
    {
        /// <summary>
        /// A missing file is null rather than an exception; the "ja" overlay and the Shop file
        /// below depend on that.
        /// </summary>
        public byte[]? Read(string key) => this.GetValueOrDefault(key);

        public Folder With(string key, DictionaryObject data, bool asTable = false)
        {
            this[key] = Parser.Write(data, keys, asTable);
            return this;
        }
    }

    private static DictionaryObject Rows => new()
    {
        [Bsv.Columns] = new ListObject { "name", "atk" },
        ["검"] = new DictionaryObject { ["name"] = "검", ["atk"] = 5 },
        ["활"] = new DictionaryObject { ["name"] = "활", ["atk"] = 7 },
    };

    /// <summary>
    /// Under "en" the name changes while atk stays 5, so rows are merged key by key, and the null
    /// removes the row 활. Without a language, with no overlay file (ja) or with an empty one (xx),
    /// the base rows come through unchanged.
    /// </summary>
    [Theory]
    [InlineData(null, """{"검":{"name":"검","atk":5},"활":{"name":"활","atk":7}}""")]
    [InlineData("en", """{"검":{"name":"Sword","atk":5}}""")]
    [InlineData("ja", """{"검":{"name":"검","atk":5},"활":{"name":"활","atk":7}}""")]
    [InlineData("xx", """{"검":{"name":"검","atk":5},"활":{"name":"활","atk":7}}""")]
    public void AnOverlayReplacesTextsAndItsNullsRemoveRows(string? language, string sameAs)
    {
        Folder folder = new Folder().With("Data/Item.bytes", Rows, asTable: true)
            .With("Data/Item_en.bytes", new() { ["검"] = new DictionaryObject { ["name"] = "Sword" }, ["활"] = null });
        folder["Data/Item_xx.bytes"] = [];
        Assert.Equal(sameAs, Json.Serialize(Parser.LoadPatch(folder, keys, "Data/Item.csv", language)));
        Assert.Null(Parser.LoadPatch(folder, keys, "Data/Shop.csv", language));
    }

    [Fact]
    public void TheFirstByteTellsTablesFromTrees()
    {
        // The rows and the key are the same in both halves, so isTable can only come from the
        // written data.
        Parser.Read(Parser.Write(Rows, keys, asTable: true), keys, out bool isTable);
        Assert.True(isTable);
        Parser.Read(Parser.Write(Rows, keys, asTable: false), keys, out isTable);
        Assert.False(isTable);
    }

    [Fact]
    public void ADamagedOrForeignFileIsRefusedByName()
    {
        Folder folder = new Folder().With("Item.bytes", Rows);
        folder["Short.bytes"] = [1, 2];
        Assert.Equal("Item.bytes: Data file, byte 0: damaged, or scrambled with another key.",
            Assert.Throws<DataFormatException>(() =>
                Parser.LoadPatch(folder, "other"u8.ToArray(), "Item.json", null)).Message);
        Assert.Throws<DataFormatException>(() => Parser.LoadPatch(folder, keys, "Short.json", null));
        // This changes one bit in the stored array itself, so it has to come after the check with
        // the wrong key, which needs an intact file.
        folder["Item.bytes"][9] ^= 1;
        Assert.Throws<DataFormatException>(() => Parser.LoadPatch(folder, keys, "Item.json", null));
    }
}
