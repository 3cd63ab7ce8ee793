namespace Brix;

/// <summary>
/// Lets curves, formulas and conditions stand as values in the game's tables: as typed strings under "@", "#" and
/// "&amp;", and under their own tags in the binary tree.
/// </summary>
public static class DataJson
{
    private const byte Curve = (byte)'A';
    private const byte Operation = (byte)'B';
    private const byte Condition = (byte)'C';

    /// <summary>
    /// Registers the three, when the program starts and before any table is read; a second time changes nothing.
    /// </summary>
    public static void Initialize()
    {
        if (JsonExtention.ParseFuncs.ContainsKey("@")) return;
        JsonExtention.Register<DataCurve>("@", ParseCurve, curve => Json.Serialize(curve.ToList()));
        Register<DataCurve>(Curve, reader => new DataCurve(Bson.DeserializeList(reader)), Write);

        JsonExtention.Register<DataOperation>("#", payload => DataOperation.Parse(payload), operation =>
            operation.ToString());
        Register<DataOperation>(
            Operation, reader => new DataOperation(reader.ReadString(), reader.ReadString()), Write);

        JsonExtention.Register<DataCondition>("&", DataCondition.Parse, condition => condition.ToSerialize());
        Register<DataCondition>(Condition, ReadCondition, Write);

        FormulaCompiler.Prepare();
    }

    private static void Register<T>(byte tag, Bson.Parser read, Action<BinaryWriter, T> write)
    {
        Bson.Deserialize.Add(tag, read);
        Bson.Serialized.Add(typeof(T), (writer, value) =>
        {
            writer.Write(tag);
            write(writer, (T)value);
        });
    }

    private static DataCurve ParseCurve(string payload) =>
        Json.ToJsonObject(payload, TextOrigin.Tables) is ListObject list
            ? new DataCurve(list)
            : throw new FormatException($"\"{payload}\" is no curve: write [kind, [level, value], ...].");

    private static void Write(BinaryWriter writer, DataCurve curve)
    {
        ListObject list = curve.ToList();
        writer.Write(list.Count);
        foreach (object? element in list) Bson.Serialize(writer, element);
    }

    private static void Write(BinaryWriter writer, DataOperation operation)
    {
        writer.Write(operation.Name ?? "");
        writer.Write(operation.Text ?? "0");
    }

    private static DataCondition ReadCondition(BinaryReader reader)
    {
        string destination = reader.ReadString();
        var test = (DataCondition.IF)reader.ReadInt32();
        return new DataCondition(destination, test, reader.ReadString(), reader.ReadString());
    }

    private static void Write(BinaryWriter writer, DataCondition condition)
    {
        writer.Write(condition.DesData.FullPath);
        writer.Write((int)condition.If);
        writer.Write(condition.SrcData.FullPath);
        writer.Write(condition.SrcText);
    }
}
