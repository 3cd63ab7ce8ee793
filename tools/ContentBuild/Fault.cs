namespace ContentBuild;

/// <summary>Something wrong in a source file, printed so that the build and editors can jump to it.</summary>
public sealed record Fault(string File, int Line, string Text, int Column = 0)
{
    public override string ToString() =>
        $"{File}({Math.Max(1, Line)}{(Column > 0 ? $",{Column}" : "")}): error CONTENT: {Text}";
}

/// <summary>Ends the making of one product with a fault; the others go on.</summary>
public sealed class FaultException(SourceFile file, int line, string text, int column = 0) : Exception(text)
{
    public Fault Fault { get; } = new(file.FullPath, line, text, column);
}
