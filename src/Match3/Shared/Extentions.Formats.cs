using System.Runtime.CompilerServices;

namespace Brix.Match3;

public static partial class Extentions
{
    // The first tag that the binary tree format leaves to others, plus ten: stored files know it.
    private const byte PositionTag = (byte)Bsontype.Custom + 10;

    /// <summary>Lets positions travel through the JSON and binary tree formats.</summary>
#pragma warning disable CA2255 // the formats must know the kind before anything is read
    [ModuleInitializer]
#pragma warning restore CA2255
    internal static void InitializeJson()
    {
        JsonExtention.Register<Position>("Position", ReadPosition, p =>
            FormattableString.Invariant($"{p.intX},{p.intY}"));
        Bson.Deserialize.Add(PositionTag, reader => new Position(reader.ReadInt32(), reader.ReadInt32()));
        Bson.Serialized.Add(typeof(Position), (writer, value) =>
        {
            var position = (Position)value;
            writer.Write(PositionTag);
            writer.Write(position.intX);
            writer.Write(position.intY);
        });
    }

    private static object ReadPosition(string payload)
    {
        string[] parts = payload.Split(',');
        return new Position(JsonExtention.ToInt(parts[0]), parts.Length > 1 ? JsonExtention.ToInt(parts[1]) : 0);
    }
}
