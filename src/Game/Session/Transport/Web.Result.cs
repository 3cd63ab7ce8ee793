namespace Brix;

public sealed partial class Web
{
    /// <summary>What became of one request: an error text, empty on success, and the reply's data.</summary>
    public readonly record struct Result(string? error, object? data)
    {
        public bool IsSuccess => string.IsNullOrEmpty(error);
        public bool IsResult => data is not null || !IsSuccess;
    }
}
