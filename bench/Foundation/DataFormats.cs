/*
 * Measures reading, writing and CSV parsing as three groups, each with its own baseline. Fill
 * loads the JSON files of the repository once and keeps them in several forms, so that a benchmark
 * finds its input ready and touches no disk. The platform's side needs help to be comparable:
 * Plain builds a tree of dictionaries and lists from its token reader, and Write sends such a tree
 * back through its writer. The CSV text is made up in memory.
 */
using System.Buffers;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Configs;
using Brix;
using nietras.SeparatedValues;
using Json = Brix.Json;

namespace Bench.Foundation;

/// <summary>
/// All the game's JSON tables from their bytes into the tree and back, beside the platform's reader and writer; and a
/// table of plain cells beside a fast CSV reader that makes strings. Wanted: JSON read at least 0.7 and written at
/// least 0.5 times as fast, CSV at least 0.5 times, the binary tree at least twice as fast as our JSON.
/// </summary>
[MemoryDiagnoser, CategoriesColumn, GroupBenchmarksBy(BenchmarkLogicalGroupRule.ByCategory)]
public class DataFormats
{
    /// <summary>
    /// Leaves Korean letters as they are; the default encoder would write them as longer escape
    /// sequences.
    /// </summary>
    private static readonly JsonWriterOptions plainText =
        new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>
    /// The entries at one index belong to the same file: its bytes, its binary form, and the trees
    /// of the two readers.
    /// </summary>
    private byte[][] json = [], binary = [];
    private object?[] trees = [], plainTrees = [];
    private string csv = "";

    [GlobalSetup]
    public void Fill()
    {
        JsonExtention.Initialize();
        json =
        [
            .. Directory.EnumerateFiles(
                Path.Combine(Repository(), "content/data"), "*.json", SearchOption.AllDirectories)
                .Select(File.ReadAllBytes),
        ];
        // Rules stay text, as the platform's reader leaves them.
        trees = [.. json.Select(bytes => Json.ToJsonObject(Encoding.UTF8.GetString(bytes)))];
        plainTrees = [.. json.Select(Plain)];
        binary = [.. trees.Select(Binary)];

        // A header and 1,000 rows of six cells, with whole numbers, fractions and Korean text but
        // no quoted cells.
        var text = new StringBuilder("id,이름,공격력,방어력,속도,값\n");
        for (int i = 0; i < 1000; i++) text.Append($"row{i},나무칼 {i},{i * 14},{i % 50},{i / 8.0},{i * 1000L}\n");
        csv = text.ToString();
    }

    [Benchmark(Baseline = true), BenchmarkCategory("Read")]
    public void PlatformJson()
    {
        foreach (byte[] bytes in json) Plain(bytes);
    }

    [Benchmark, BenchmarkCategory("Read")]
    public void OurJson()
    {
        // Our reader takes a string, so decoding the bytes is part of its time.
        foreach (byte[] bytes in json) Json.ToJsonObject(Encoding.UTF8.GetString(bytes));
    }

    [Benchmark, BenchmarkCategory("Read")]
    public void BinaryTree()
    {
        foreach (byte[] bytes in binary) Bson.Load(bytes);
    }

    [Benchmark(Baseline = true), BenchmarkCategory("Write")]
    public void PlatformJsonWriter()
    {
        foreach (object? tree in plainTrees)
        {
            var bytes = new ArrayBufferWriter<byte>();
            // The writer holds output back until it is flushed, so it is disposed of before the
            // bytes are read.
            using (var writer = new Utf8JsonWriter(bytes, plainText)) Write(writer, tree);
            // The text is thrown away; making it belongs to the measured work.
            Encoding.UTF8.GetString(bytes.WrittenSpan);
        }
    }

    [Benchmark, BenchmarkCategory("Write")]
    public void OurJsonWriter()
    {
        foreach (object? tree in trees) Json.Serialize(tree);
    }

    [Benchmark(Baseline = true), BenchmarkCategory("Csv")]
    public int Strings()
    {
        // The sum makes use of every string. The first line is taken as the header and isn't
        // counted.
        int length = 0;
        using SepReader reader = Sep.New(',').Reader().FromText(csv);
        foreach (SepReader.Row row in reader)
            for (int i = 0; i < row.ColCount; i++) length += row[i].ToString().Length;
        return length;
    }

    /// <summary>The same, kept in the shape that our reader makes.</summary>
    [Benchmark, BenchmarkCategory("Csv")]
    public Dictionary<string, Dictionary<string, string>> StringsInRows()
    {
        var table = new Dictionary<string, Dictionary<string, string>>();
        using SepReader reader = Sep.New(',').Reader().FromText(csv);
        IReadOnlyList<string> columns = reader.Header.ColNames;
        foreach (SepReader.Row row in reader)
        {
            var cells = new Dictionary<string, string>(columns.Count);
            for (int i = 0; i < columns.Count; i++) cells[columns[i]] = row[i].ToString();
            // Keyed by the cell of the first column, such as row7; a repeated key would replace
            // the earlier row.
            table[cells[columns[0]]] = cells;
        }
        return table;
    }

    [Benchmark, BenchmarkCategory("Csv")]
    public DictionaryObject? OurCsv() => Csv.ToCsvObject(csv);

    private static string Repository()
    {
        // Climbs from the program's folder to the first one that holds the solution file. Above
        // the root the name becomes null, which ends the loop and leads to the exception.
        string? folder = AppContext.BaseDirectory;
        while (folder is not null && !File.Exists(Path.Combine(folder, "LanternParade.slnx")))
            folder = Path.GetDirectoryName(folder);
        return folder ?? throw new DirectoryNotFoundException("Run the benchmarks from within the repository.");
    }

    private static byte[] Binary(object? tree)
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        Bson.Save(writer, tree);
        return stream.ToArray();
    }

    private static object? Plain(byte[] bytes)
    {
        var reader = new Utf8JsonReader(bytes);
        // A new reader stands before the first token, while the method below expects to stand on
        // one.
        reader.Read();
        return Plain(ref reader);
    }

    /// <summary>
    /// Starts on the first token of a value and returns on its last, so the caller's next Read
    /// finds what follows. The reader is a struct and goes by reference; with a copy, the caller
    /// would stay at the start of a nested value and read it again.
    /// </summary>
    private static object? Plain(ref Utf8JsonReader reader)
    {
        switch (reader.TokenType)
        {
            case JsonTokenType.StartObject:
                var entries = new Dictionary<string, object?>();
                while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
                {
                    string key = reader.GetString()!;
                    reader.Read();
                    // The last of several equal keys wins.
                    entries[key] = Plain(ref reader);
                }
                return entries;
            case JsonTokenType.StartArray:
                var elements = new List<object?>();
                while (reader.Read() && reader.TokenType != JsonTokenType.EndArray) elements.Add(Plain(ref reader));
                return elements;
            case JsonTokenType.String: return reader.GetString();
            // 12 becomes a long; 1.5, and whole numbers too large for a long, become doubles.
            case JsonTokenType.Number: return reader.TryGetInt64(out long whole) ? whole : reader.GetDouble();
            case JsonTokenType.True: return true;
            case JsonTokenType.False: return false;
            default: return null;
        }
    }

    private static void Write(Utf8JsonWriter writer, object? value)
    {
        // Knows just the types that Plain makes. Null, and any other type, even an int, is written
        // as null.
        switch (value)
        {
            case string text: writer.WriteStringValue(text); break;
            case long whole: writer.WriteNumberValue(whole); break;
            case double real: writer.WriteNumberValue(real); break;
            case bool truth: writer.WriteBooleanValue(truth); break;
            case Dictionary<string, object?> entries:
                writer.WriteStartObject();
                foreach ((string key, object? entry) in entries)
                {
                    writer.WritePropertyName(key);
                    Write(writer, entry);
                }
                writer.WriteEndObject();
                break;
            case List<object?> elements:
                writer.WriteStartArray();
                foreach (object? element in elements) Write(writer, element);
                writer.WriteEndArray();
                break;
            default: writer.WriteNullValue(); break;
        }
    }
}
