namespace Brix;

public static partial class Json
{
    /// <summary>Reads JSON text into the data tree. Lenient: separators are optional, and a broken list or object reads as null.</summary>
    public static class Parser
    {
        public static object? Parse(string text, TextOrigin origin = TextOrigin.Outside) => throw new NotImplementedException();
    }
}
