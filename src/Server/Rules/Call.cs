namespace Brix.Host;

/// <summary>One call of a rule as the device sent it.</summary>
internal readonly record struct Call(string Method, long Epoch, long Seed, object? Data)
{
    /// <summary>Four times what a device gathers before it sends.</summary>
    private const int MostInBatch = 1024;

    /// <summary>Time and seed tell the calls of a session apart.</summary>
    public (long Epoch, long Seed) ID => (Epoch, Seed);

    public static Call[] ReadBatch(object? batch) =>
        batch is ListObject { Count: <= MostInBatch } calls && calls.All(call => call is DictionaryObject)
            ? [.. calls.Cast<DictionaryObject>().Select(Read)]
            : throw new Refusal("규칙 목록을 읽을 수 없습니다.");

    private static Call Read(DictionaryObject call) =>
        new(call.String("Method", ""), call.Long("Epoch"), call.Long("Seed"), call.ConvertValue<object?>("Data", null));
}
