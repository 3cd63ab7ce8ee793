using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace ContentBuild.Tests.Docs;

/// <summary>
/// The types that game and server need: whatever their first lines lead to, going by the names that stand in each type.
/// A nested type counts as a part of the one around it.
/// </summary>
internal sealed class UsedTypes
{
    /// <summary>The bases whose heirs the programs find by reflection.</summary>
    private static readonly string[] foundBases = ["Door", "Fixture", "SkillData"];

    private readonly ILookup<string, SyntaxNode> types;

    /// <summary>The classes by their extension methods, for those are called without naming them.</summary>
    private readonly ILookup<string, string> extensions;

    private readonly HashSet<string> used = [];

    public UsedTypes(IEnumerable<string> files)
    {
        SyntaxNode[] all =
        [
            .. files.AsParallel().Select(file => CSharpSyntaxTree.ParseText(File.ReadAllText(file)).GetRoot())
                .SelectMany(root => root.DescendantNodes(node => !IsType(node))),
        ];
        types = all.Where(IsType).ToLookup(NameOf);
        extensions = (
            from type in all.OfType<ClassDeclarationSyntax>()
            from method in type.DescendantNodes().OfType<MethodDeclarationSyntax>()
            where method.ParameterList.Parameters is [var first, ..] && first.Modifiers.Any(SyntaxKind.ThisKeyword)
            select (Type: NameOf(type), method.Identifier.ValueText))
            .ToLookup(method => method.ValueText, method => method.Type);

        foreach (GlobalStatementSyntax start in all.OfType<GlobalStatementSyntax>()) Follow(start);
        foreach (string found in foundBases) UseHeirs(found);
    }

    public bool Contains(string type) => used.Contains(type);

    private void UseHeirs(string name)
    {
        foreach (BaseTypeDeclarationSyntax type in types.SelectMany(same => same).OfType<BaseTypeDeclarationSyntax>())
        {
            if (type.BaseList?.Types.Any(one => one.Type.ToString() == name) is not true) continue;
            Use(NameOf(type));
            UseHeirs(NameOf(type));
        }
    }

    private void Use(string name)
    {
        if (!types.Contains(name) || !used.Add(name)) return;
        foreach (SyntaxNode type in types[name]) Follow(type);
    }

    private void Follow(SyntaxNode code)
    {
        foreach (SimpleNameSyntax word in code.DescendantNodes().OfType<SimpleNameSyntax>())
        {
            string name = word.Identifier.ValueText;
            Use(name);
            Use(name + "Attribute");
            foreach (string type in extensions[name]) Use(type);
        }
    }

    private static bool IsType(SyntaxNode node) => node is BaseTypeDeclarationSyntax or DelegateDeclarationSyntax;

    private static string NameOf(SyntaxNode type) => type is DelegateDeclarationSyntax action
        ? action.Identifier.ValueText
        : ((BaseTypeDeclarationSyntax)type).Identifier.ValueText;
}
