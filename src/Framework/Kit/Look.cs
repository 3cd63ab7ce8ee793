using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brix.Kit;

/// <summary>
/// All measures and colours of the game's look, read once from its tokens.
/// Screens and widgets take every number from here.
/// </summary>
public static partial class Look
{
    private static readonly Lazy<LookTokens> Known = new(Load);

    private static LookTokens Tokens => Known.Value;

    public static LookColors Color => Tokens.Color;
    public static LookSizes Size => Tokens.Font.Size;
    public static float LineHeight => Tokens.Font.LineHeight;
    public static LookSpace Space => Tokens.Space;
    public static LookRadius Radius => Tokens.Radius;
    public static LookMotion Motion => Tokens.Motion;
    public static LookDamage Damage => Tokens.Damage;
    public static LookReference Reference => Tokens.Reference;
    public static IReadOnlyList<LookGrade> Grades => Tokens.Grade;

    /// <summary>Three tones of one clay by its name: "leaf", "coral" ...</summary>
    public static LookClay Clay(string name) => Find(Tokens.Clay, "clay", name);

    /// <summary>The sprite of a gem or booster by the name the board knows it by.</summary>
    public static string Gem(string name) => Find(Tokens.Gem, "gem", name);

    /// <summary>A rectangle of the main screen at the reference size; y counts down from the top.</summary>
    public static Rect Layout(string name) => Find(Tokens.Layout, "layout", name);

    public static IReadOnlyDictionary<string, LookFrame> Frames => Tokens.Frames;

    private static LookTokens Load()
    {
        using Stream file = typeof(Look).Assembly.GetManifestResourceStream("look.tokens.json")!;
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return Read(bytes);
    }

    internal static LookTokens Read(ReadOnlySpan<byte> json)
    {
        try
        {
            return JsonSerializer.Deserialize(json, Format.Default.LookTokens)
                ?? throw new JsonException("The file is empty.");
        }
        catch (JsonException e)
        {
            throw new FormatException($"look/tokens.json: {e.Message}", e);
        }
    }

    private static T Find<T>(Dictionary<string, T> table, string place, string name) =>
        table.TryGetValue(name, out T? value)
            ? value
            : throw new KeyNotFoundException($"look/tokens.json has no \"{name}\" under \"{place}\".");

    // PERF: readers written by the compiler; finding the shape at run time costs a tenth of a second at every start.
    [JsonSourceGenerationOptions(JsonSerializerDefaults.Web, GenerationMode = JsonSourceGenerationMode.Metadata,
        RespectRequiredConstructorParameters = true,
        RespectNullableAnnotations = true,
        Converters = [typeof(HexColor), typeof(FourNumbers)])]
    [JsonSerializable(typeof(LookTokens))]
    private sealed partial class Format : JsonSerializerContext;

    private sealed class HexColor : JsonConverter<Color>
    {
        public override Color Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            try
            {
                return Brix.Color.FromHex(reader.GetString() ?? "");
            }
            catch (FormatException e)
            {
                throw new JsonException(e.Message);
            }
        }

        public override void Write(Utf8JsonWriter writer, Color value, JsonSerializerOptions options) =>
            throw new NotSupportedException("The look is only read.");
    }

    private sealed class FourNumbers : JsonConverter<Rect>
    {
        public override Rect Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            Span<float> numbers = stackalloc float[4];
            if (reader.TokenType != JsonTokenType.StartArray) throw Wrong();
            foreach (ref float number in numbers)
                number = reader.Read() && reader.TokenType == JsonTokenType.Number ? reader.GetSingle() : throw Wrong();
            return reader.Read() && reader.TokenType == JsonTokenType.EndArray
                ? new(numbers[0], numbers[1], numbers[2], numbers[3])
                : throw Wrong();
        }

        private static JsonException Wrong() => new("Four numbers are needed here.");

        public override void Write(Utf8JsonWriter writer, Rect value, JsonSerializerOptions options) =>
            throw new NotSupportedException("The look is only read.");
    }
}
