/*
 * Checks how CSV text becomes a dictionary of rows keyed by their id, and how such a table is
 * written again. Results are compared as JSON text, which shows the kind of a cell as well: 12 is
 * a number, "12" a text. The round trip at the end needs the column names carried separately,
 * because the reader hands them out through a list while the writer takes them from the
 * Bsv.Columns entry.
 */
namespace Brix.Tests;

public class CsvTests
{
    private static string? Read(string text) => Json.Serialize(Csv.ToCsvObject(text));

    /// <summary>
    /// Quotes decide the kind: 00000012 becomes 12, but "00000012" stays text, and the id 007 stays
    /// text either way. A quoted cell starting with $[ is read as JSON. Rows that are blank or
    /// start with /// are skipped, cells beyond the header are dropped, and cells missing at the
    /// end leave their key out. A header without a line break after it gives null, with one an
    /// empty table.
    /// </summary>
    [Theory]
    [InlineData("id,hp,name\na1,100,\"Bob, Jr.\"\n", """{"a1":{"id":"a1","hp":100,"name":"Bob, Jr."}}""")]
    [InlineData("id,a,b,c\r\nx,1.0,TRUE,Null\r\n", """{"x":{"id":"x","a":1.0,"b":true,"c":null}}""")]
    [InlineData("id,a,b\nx,\"$Vector2:1,2\",\"$[1,\"\"a\"\"]\"", """{"x":{"id":"x","a":"$Vector2:1,2","b":[1,"a"]}}""")]
    [InlineData("id,a\n///x,1\n\n  \ny,2,3,4\nz", """{"y":{"id":"y","a":2},"z":{"id":"z"}}""")]
    [InlineData("id,a,b\n007,00001E05,00000012", """{"007":{"id":"007","a":100000.0,"b":12}}""")]
    [InlineData("id,a,b\n\"007\",\"00000012\",", """{"007":{"id":"007","a":"00000012","b":""}}""")]
    [InlineData("id,a\nx,one\\ntwo\ny,\"a\\n\"\"b\"\"\"",
        """{"x":{"id":"x","a":"one\ntwo"},"y":{"id":"y","a":"a\n\"b\""}}""")]
    [InlineData("id,a\nx,y\"1,2\"z,3", """{"x":{"id":"x","a":"1,2"}}""")]
    [InlineData("id,a\nx,\"\"\"\"", """{"x":{"id":"x","a":""}}""")]
    [InlineData("id,hp\n", "{}")]
    [InlineData("id,hp", "null")]
    [InlineData("\nx", "null")]
    public void Reads(string text, string sameAs) => Assert.Equal(sameAs, Read(text));

    [Theory]
    [InlineData("id,a\nx,1\ny,\"\"", "CSV, line 3, column 3: an empty quoted cell: leave it empty.")]
    [InlineData("id,a\nx,\"$[1\"\ny,\"$[1,[2]\"",
        "CSV, line 3, column 3: JSON, line 1, column 7: the text ends inside a list or dictionary.")]
    [InlineData("id,null\nx,1", "CSV, line 1, column 4: a column can't be named null: quote it.")]
    public void SaysWhereItFailed(string text, string message) =>
        Assert.Equal(message, Assert.Throws<DataFormatException>(() => Csv.ToCsvObject(text)).Message);

    [Fact]
    public void WhatIsWrittenReadsBack()
    {
        var columns = new ListObject { "id", "값", "b,\"c\"" };
        var table = new DictionaryObject
        {
            [Bsv.Columns] = columns,
            ["007"] = Row("007", "5", "a,b\n\"c\""),
            ["k\",\""] = Row("k\",\"", new ListObject { 1L, "x\"y" }, new System.Numerics.Vector2(1, 2)),
            ["plain"] = Row("plain", 12L, .5),
            ["nothing"] = Row("nothing", null, true),
        };
        string text = Csv.ToCsvString(table);
        // The texts "007" and "5" are quoted so that they don't come back as numbers, and a line
        // break inside a cell is written as \n to keep a row on one line.
        Assert.StartsWith("id,값,\"b,\"\"c\"\"\"\n\"007\",\"5\",\"a,b\\n\"\"c\"\"\"\n", text);

        var names = new List<string>();
        DictionaryObject read = Csv.ToCsvObject(text, names)!;
        Assert.Equal(columns, names);
        Assert.Equal(text, Csv.ToCsvString(With(read, columns)));
        // With has put the columns into read itself, so the entry is taken out of both tables
        // before their rows are compared.
        table.Remove(Bsv.Columns);
        read.Remove(Bsv.Columns);
        Assert.Equal(Json.Serialize(table), Json.Serialize(read));

        DictionaryObject Row(string id, object? first, object? second) =>
            new() { ["id"] = id, ["값"] = first, ["b,\"c\""] = second };
    }

    private static DictionaryObject With(DictionaryObject table, ListObject columns)
    {
        table[Bsv.Columns] = columns;
        return table;
    }
}
