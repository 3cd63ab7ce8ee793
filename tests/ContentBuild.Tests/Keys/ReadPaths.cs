using ContentBuild.Check;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace ContentBuild.Tests.Keys;

/// <summary>
/// Follows reads through the shapes of the tables and the player's documents: from a table's name or "User", through
/// variables of the same method, to the key that is read. Where a value came from elsewhere, nothing is said of it.
/// </summary>
internal sealed class ReadPaths(KeyBook book, SourceKeys sources)
{
    /// <summary>Whether a call reads where nothing can stand.</summary>
    public bool IsLost(InvocationExpressionSyntax read) =>
        read.Expression is MemberAccessExpressionSyntax member
            && Follow(member.Expression) is { Length: > 0 } from
            && Below(from, read.ArgumentList.Arguments[0].Expression).Length == 0;

    /// <summary>The shapes that a value may have; none when it isn't known where it came from.</summary>
    private Node[] Follow(ExpressionSyntax value) => value switch
    {
        ParenthesizedExpressionSyntax inner => Follow(inner.Expression),
        CastExpressionSyntax cast => Follow(cast.Expression),
        PostfixUnaryExpressionSyntax sure => Follow(sure.Operand),
        MemberAccessExpressionSyntax { Name.Identifier.ValueText: "User" or "Letterbox" } document =>
            book.ShapesOf("Start/" + document.Name),
        InvocationExpressionSyntax
        {
            Expression: MemberAccessExpressionSyntax called, ArgumentList.Arguments: [{ Expression: var key }, ..],
        } => called switch
        {
            { Name.Identifier.ValueText: "Table" }
                or { Expression: IdentifierNameSyntax { Identifier.ValueText: "Tables" } } =>
                book.ShapesOf(sources.TextOf(key) ?? ""),
            { Name.Identifier.ValueText: "Dictionary" or "List" } => Below(Follow(called.Expression), key),
            _ => [],
        },
        IdentifierNameSyntax name when Origin(name) is { } origin => Follow(origin),
        _ => [],
    };

    private Node[] Below(Node[] from, ExpressionSyntax key) =>
        book.Below(from, sources.TextOf(key) ?? (key is LiteralExpressionSyntax place ? place.Token.ValueText : "*"));

    /// <summary>What a variable of the same method was made from, if it is never given anything else.</summary>
    private static ExpressionSyntax? Origin(IdentifierNameSyntax name)
    {
        SyntaxNode[] body = [.. name.FirstAncestorOrSelf<MemberDeclarationSyntax>()?.DescendantNodes() ?? []];
        VariableDeclaratorSyntax[] made =
            [.. body.OfType<VariableDeclaratorSyntax>().Where(one => one.Identifier.ValueText == name.ToString())];
        bool changes = body.OfType<AssignmentExpressionSyntax>().Any(one =>
            one.Left.DescendantNodesAndSelf().Any(left => left.IsEquivalentTo(name)));
        return made.Length == 1 && !changes ? made[0].Initializer?.Value : null;
    }
}
