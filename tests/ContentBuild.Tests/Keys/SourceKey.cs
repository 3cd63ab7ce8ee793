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
internal sealed record SourceKey(string Place, string Text, KeyKind Kind)
{
    /// <summary>The names on the path, but for those to be filled in.</summary>
    public IEnumerable<string> Names => Text.Split('/', '.').Where(name =>
        name.Length > 0 && name[0] != '{' && (Kind == KeyKind.Read || SourceKeys.IsKorean(name)));
}
