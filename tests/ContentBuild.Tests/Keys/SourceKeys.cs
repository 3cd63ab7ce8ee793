using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace ContentBuild.Tests.Keys;

internal enum KeyKind
{
    /// <summary>What stands under it is read or written.</summary>
    Read,

    /// <summary>A Korean word elsewhere: a key on its way to a reader, or what a value is compared with.</summary>
    Word,

    /// <summary>A word to which more is added.</summary>
    Part,
}

/// <summary>A text of the sources that names something in the game's data, alone or as a path.</summary>
internal readonly record struct SourceKey(string File, int Line, string Text, KeyKind Kind)
{
    public string Place => $"{File}({Line})";

    public IEnumerable<string> Names
    {
        get
        {
            KeyKind kind = Kind;
            return Text.Split('/', '.').Where(name =>
                name.Length > 0 && name[0] != '{' && (kind == KeyKind.Read || SourceKeys.IsKorean(name)));
        }
    }
}

/// <summary>Finds the keys in the sources: whatever the data tree is asked for, and every Korean word.</summary>
internal sealed class SourceKeys
{
    /// <summary>The ways to ask the data tree for what stands under a key.</summary>
    private static readonly HashSet<string> readers =
    [
        "Bool", "ContainsKey", "ConvertValue", "Dictionary", "Double", "Float", "IList", "Int", "Int128", "Int256",
        "IntInfinity", "List", "Long", "Numeric", "Remove", "Set", "String", "Table", "TryGetValue", "UInt", "Value",
    ];

    /// <summary>What names objects of a scene, or reports events to people.</summary>
    private static readonly HashSet<string> others = ["Find", "LogEvent", "Named", "Tell"];

    private readonly (string File, SyntaxNode Root)[] sources;
    private readonly Dictionary<(string Type, string Name), string> constants = [];

    public SourceKeys(string root, IEnumerable<string> folders)
    {
        sources =
        [
            .. from folder in folders
            from file in Directory.EnumerateFiles(Path.Combine(root, folder), "*.cs", SearchOption.AllDirectories)
            let name = Path.GetRelativePath(root, file).Replace('\\', '/')
            where !name.Contains("/obj/", StringComparison.Ordinal)
            select (name, CSharpSyntaxTree.ParseText(File.ReadAllText(file)).GetRoot()),
        ];
        foreach ((_, SyntaxNode tree) in sources)
            foreach (VariableDeclaratorSyntax one in tree.DescendantNodes().OfType<VariableDeclaratorSyntax>())
                if (one.Initializer?.Value is LiteralExpressionSyntax { Token.Value: string { Length: > 0 } text })
                    constants.TryAdd((TypeOf(one), one.Identifier.ValueText), text);
    }

    public IEnumerable<SourceKey> Keys =>
        from source in sources
        from node in source.Root.DescendantNodes()
        let text = TextOf(node)
        where text is not null
        let kind = KindOf(node, text)
        where kind is not null
        select new SourceKey(source.File, LineOf(node), text, kind.Value);

    /// <summary>Every call that reads or writes under a key or at a place.</summary>
    public IEnumerable<(string Place, InvocationExpressionSyntax Call)> Reads =>
        from source in sources
        from call in source.Root.DescendantNodes().OfType<InvocationExpressionSyntax>()
        where call.ArgumentList.Arguments.Count > 0 && readers.Contains(NameOf(call))
        select ($"{source.File}({LineOf(call.ArgumentList.Arguments[0])})", call);

    /// <summary>The text of a literal, of a part of an interpolated text, or of a constant that is handed on.</summary>
    public string? TextOf(SyntaxNode node) => node switch
    {
        LiteralExpressionSyntax { Token.Value: string { Length: > 0 } text } => text,
        InterpolatedStringTextSyntax part => part.TextToken.ValueText,
        IdentifierNameSyntax { Parent: ArgumentSyntax } name =>
            constants.GetValueOrDefault((TypeOf(name), name.Identifier.ValueText)),
        MemberAccessExpressionSyntax { Parent: ArgumentSyntax } member =>
            constants.GetValueOrDefault((member.Expression.ToString(), member.Name.Identifier.ValueText)),
        _ => null,
    };

    private static int LineOf(SyntaxNode node) => node.GetLocation().GetLineSpan().StartLinePosition.Line + 1;

    private static KeyKind? KindOf(SyntaxNode node, string text)
    {
        if (IsRead(node)) return text[0] == '_' ? null : KeyKind.Read;
        if (node is NameSyntax or MemberAccessExpressionSyntax || !IsKorean(text) || IsSentence(text) || IsOther(node))
            return null;
        return node is InterpolatedStringTextSyntax || node.Parent.IsKind(SyntaxKind.AddExpression) || text[^1] == '_'
            ? KeyKind.Part
            : KeyKind.Word;
    }

    private static bool IsRead(SyntaxNode node) => node.Parent switch
    {
        ArgumentSyntax { Parent: BracketedArgumentListSyntax { Parent: ElementAccessExpressionSyntax access } } =>
            access.Parent is not AssignmentExpressionSyntax assignment || assignment.Left != access,
        ArgumentSyntax { Parent: ArgumentListSyntax { Parent: InvocationExpressionSyntax call } arguments } argument =>
            arguments.Arguments[0] == argument && readers.Contains(NameOf(call)),
        _ => false,
    };

    private static bool IsOther(SyntaxNode node) =>
        node.FirstAncestorOrSelf<ArgumentSyntax>()?.Parent?.Parent is InvocationExpressionSyntax call
            && others.Contains(NameOf(call));

    private static bool IsSentence(string text) => text.Contains(' ') || text[^1] is '!' or '.' or ':';

    private static string NameOf(InvocationExpressionSyntax call) => call.Expression switch
    {
        MemberAccessExpressionSyntax member => member.Name.Identifier.ValueText,
        MemberBindingExpressionSyntax member => member.Name.Identifier.ValueText,
        SimpleNameSyntax name => name.Identifier.ValueText,
        _ => "",
    };

    private static string TypeOf(SyntaxNode node) =>
        node.FirstAncestorOrSelf<TypeDeclarationSyntax>()?.Identifier.ValueText ?? "";

    public static bool IsKorean(string text) => text.Any(c => c is >= '가' and <= '힣');
}
