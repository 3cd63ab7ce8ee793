namespace ContentBuild;

/// <summary>Something wrong in a source file, printed so that the build and editors can jump to it.</summary>
public sealed record Fault(string File, int Line, string Text)
{
    public override string ToString() => $"{File}({Math.Max(1, Line)}): error CONTENT: {Text}";
}

/// <summary>Ends the making of one product with a fault; the others go on.</summary>
public sealed class FaultException(SourceFile file, int line, string text) : Exception(text)
{
    public Fault Fault { get; } = new(file.FullPath, line, text);
}
