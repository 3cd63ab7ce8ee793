using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace ContentBuild.Tests.Keys;

/// <summary>Finds the keys in the sources: whatever the data tree is asked for, and every Korean word.</summary>
internal sealed partial class SourceKeys
{
    /// <summary>The ways to ask the data tree for what stands under a key.</summary>
    private static readonly HashSet<string> readers =
    [
        "Bool", "ContainsKey", "ConvertValue", "Dictionary", "Double", "Float", "IList", "Int", "Int128", "Int256",
        "IntInfinity", "List", "Long", "Numeric", "Remove", "Set", "String", "Table", "TryGetValue", "UInt", "Value",
    ];

    /// <summary>What names objects of a scene, or reports events to people.</summary>
    private static readonly HashSet<string> others = ["Find", "LogEvent", "Named", "Tell"];

    private readonly SyntaxNode[] nodes;
    private readonly ILookup<string, InvocationExpressionSyntax> calls;
    private readonly Dictionary<(string Type, string Name), LiteralExpressionSyntax> constants = [];
    private readonly HashSet<LiteralExpressionSyntax> readByName;

    public SourceKeys(string root, string[] folders)
    {
        nodes =
        [
            .. folders.SelectMany(folder =>
                    Directory.EnumerateFiles(Path.Combine(root, folder), "*.cs", SearchOption.AllDirectories))
                .Select(file => Path.GetRelativePath(root, file).Replace('\\', '/'))
                .Where(file => !file.Contains("/obj/", StringComparison.Ordinal))
                .AsParallel().AsOrdered()
                .Select(file => Parse(root, file)).AsSequential().SelectMany(found => found),
        ];
        calls = nodes.OfType<InvocationExpressionSyntax>().ToLookup(NameOf);
        foreach (VariableDeclaratorSyntax one in nodes.OfType<VariableDeclaratorSyntax>())
            if (one.Parent!.Parent!.ChildTokens().Any(token => token.IsKind(SyntaxKind.ConstKeyword))
                && one.Initializer!.Value is LiteralExpressionSyntax text)
                constants.TryAdd((TypeOf(one), one.Identifier.ValueText), text);
        readByName =
        [
            .. Reads.Select(read => Constant(read.Call.ArgumentList.Arguments[0].Expression))
                .OfType<LiteralExpressionSyntax>(),
        ];
    }

    public IEnumerable<SourceKey> Keys =>
        from node in nodes
        let text = node switch
        {
            LiteralExpressionSyntax { Token.Value: string literal } => literal,
            InterpolatedStringTextSyntax part => part.TextToken.ValueText,
            _ => "",
        }
        where text.Length > 0
        let kind = KindOf(node, text)
        where kind is not null
        select new SourceKey(PlaceOf(node), text, kind.Value);

    /// <summary>Every path from the data's root on. A "*" stands for what is filled in.</summary>
    public IEnumerable<(string Place, string Path)> Paths =>
        from literal in nodes.OfType<LiteralExpressionSyntax>()
        let path = PathOf(literal)
        where path.Contains('/')
        select (PlaceOf(literal), path);

    /// <summary>Every call that reads or writes under a key or at a place.</summary>
    public IEnumerable<(string Place, InvocationExpressionSyntax Call)> Reads =>
        from call in nodes.OfType<InvocationExpressionSyntax>()
        where call.ArgumentList.Arguments.Count > 0 && IsReader(call)
        select (PlaceOf(call.ArgumentList.Arguments[0]), call);

    /// <summary>The text that an expression stands for, if it is a literal or a constant.</summary>
    public string? TextOf(ExpressionSyntax value) =>
        (value as LiteralExpressionSyntax ?? Constant(value))?.Token.Value as string;

    public static bool IsKorean(string text) => text.Any(c => c is >= '가' and <= '힣');

    private static SyntaxNode[] Parse(string root, string file) =>
    [
        .. CSharpSyntaxTree.ParseText(File.ReadAllText(Path.Combine(root, file)), path: file)
            .GetRoot().DescendantNodes(),
    ];

    private LiteralExpressionSyntax? Constant(ExpressionSyntax value) => value switch
    {
        IdentifierNameSyntax name => constants.GetValueOrDefault((TypeOf(name), name.Identifier.ValueText)),
        MemberAccessExpressionSyntax member =>
            constants.GetValueOrDefault((member.Expression.ToString(), member.Name.Identifier.ValueText)),
        _ => null,
    };

    /// <summary>
    /// Dots of the guide begin with its name, a condition goes on behind its path, and texts can be asked for without
    /// the name of their table.
    /// </summary>
    private string PathOf(ExpressionSyntax value)
    {
        string text = value is InterpolatedStringExpressionSyntax filled
            ? string.Concat(filled.Contents.Select(part => part is InterpolationSyntax hole
                ? TextOf(hole.Expression) ?? "*"
                : ((InterpolatedStringTextSyntax)part).TextToken.ValueText))
            : TextOf(value) ?? "";
        bool isText = value.Parent is ArgumentSyntax { Parent.Parent: InvocationExpressionSyntax call } argument
            && call.ArgumentList.Arguments[0] == argument && call.Expression.ToString() is "Words.Of" or "Words.Find";
        string path = isText ? "String/" + text : text.Replace("Guide/", "").Split(" >")[0];
        return Filled().Replace(path, "*").TrimEnd('/');
    }

    [GeneratedRegex(@"\{\w+\}")]
    private static partial Regex Filled();

    private KeyKind? KindOf(SyntaxNode node, string text)
    {
        // Only values of shaders begin like this.
        if (IsRead(node)) return text[0] == '_' ? null : KeyKind.Read;
        if (!IsKorean(text) || IsSentence(text) || IsOther(node)) return null;
        return node is InterpolatedStringTextSyntax || node.Parent.IsKind(SyntaxKind.AddExpression) || text[^1] == '_'
            ? KeyKind.Part
            : KeyKind.Word;
    }

    private bool IsRead(SyntaxNode node) => node.Parent switch
    {
        ArgumentSyntax { Parent: BracketedArgumentListSyntax { Parent: ElementAccessExpressionSyntax access } } =>
            access.Parent is not AssignmentExpressionSyntax assignment || assignment.Left != access,
        ArgumentSyntax { Parent: ArgumentListSyntax { Parent: InvocationExpressionSyntax call } arguments } argument =>
            arguments.Arguments[0] == argument && IsReader(call),
        _ => node is LiteralExpressionSyntax literal && readByName.Contains(literal),
    };

    private static bool IsReader(InvocationExpressionSyntax call) =>
        readers.Contains(NameOf(call)) || call.Expression.ToString() == "Tables.Of";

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

    private static string PlaceOf(SyntaxNode node) =>
        $"{node.SyntaxTree.FilePath}({node.GetLocation().GetLineSpan().StartLinePosition.Line + 1})";
}
