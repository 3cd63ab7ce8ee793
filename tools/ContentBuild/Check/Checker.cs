/*
 * Checks the tables in two rounds and gathers what is wrong as a list of faults. The first round
 * compares each original and its translations with the shape described in the book, collects the
 * Korean texts on the way and looks for those without a translation. The second asks whether the
 * records make sense, and runs only if the first found nothing. Check, CheckEntries and
 * CheckElements call each other down the tree, while Words decides whether a single value is of a
 * named kind.
 */
using ContentBuild.Tables;

namespace ContentBuild.Check;

/// <summary>
/// Holds the game's data against the shapes written down for it, and its texts against their translations.
/// Every fault is named with file, line and column.
/// </summary>
public sealed class Checker
{
    private readonly SourceFile book;
    private readonly IReadOnlyList<TableFile> files;
    private readonly IReadOnlyList<string> languages;
    private readonly ShapeBook shapes;
    private readonly Words words;
    /// <summary>
    /// Shared by all checks. Run adds to it and returns this very list, so a Checker is meant for
    /// one run.
    /// </summary>
    private readonly List<Fault> faults = [];

    /// <param name="languages">Those that the tables are translated into.</param>
    public Checker(
        SourceFile book, IReadOnlyList<TableFile> files, References references, IReadOnlyList<string> languages)
    {
        this.book = book;
        this.files = files;
        this.languages = languages;
        // Must come before the next line, since Words is given the shapes.
        shapes = new(NodeReader.Read(book));
        words = new(references, shapes);
    }

    public IReadOnlyList<Fault> Run()
    {
        // An original and its translations share a Name; Language, null for the original, tells
        // them apart.
        foreach (IGrouping<string, TableFile> table in files.GroupBy(file => file.Name))
        {
            TableFile first = table.First();
            if (table.FirstOrDefault(file => file.Language is null) is not { } original)
                Add(first, first.Content!, "There is no table that this translates.");
            else if (shapes.Of(table.Key) is { } shape)
                CheckTable(original, shape, table.Where(file => file != original));
            else Add(original, original.Content!,
                $"Nothing says what this table looks like: describe \"{table.Key}\" in {book.Path}.");
        }
        // Still in the first round, so two tables of one name also keep the second round from
        // starting.
        CheckNames();
        // Only records of a sound shape can be asked for their sense.
        if (faults.Count > 0) return faults;
        CheckSkills();
        if (Original(Voices.Partners) is { } partners)
            foreach ((TableFile file, Node place, string text) in Voices.TooQuiet(partners, Original))
                Add(file, place, text);
        foreach ((TableFile file, Node place, string text) in OfferNames.Untrue(files)) Add(file, place, text);
        foreach ((TableFile file, Node place, string text) in OfferWorth.Untrue(files)) Add(file, place, text);
        // Prices can only be compared if both tables are there; otherwise this check is left out.
        if (Original(SummonPrices.Summons) is { } summons && Original(SummonPrices.Sales) is { } sales)
            foreach ((Node place, string text) in SummonPrices.TooLow(summons.Content!, sales.Content!))
                Add(summons, place, text);
        return faults;
    }

    private void CheckSkills()
    {
        foreach (TableFile file in files.Where(file => file is { Name: SkillNeeds.Table, Language: null }))
            foreach ((Node place, string text) in (file.Content!.Elements ?? []).SelectMany(SkillNeeds.Unmet))
                Add(file, place, text);

        // Ends only the check for icons; the needs of the skills have been checked above.
        if (Original("Assets/Data/Table/Player") is not { } hero || Original("Assets/Pictures") is not { } pictures)
            return;
        foreach ((Node place, string text) in SkillNeeds.WithoutIcon(hero.Content!, pictures.Content!))
            Add(hero, place, text);
    }

    private TableFile? Original(string name) =>
        files.FirstOrDefault(file => file.Name == name && file.Language is null);

    /// <summary>
    /// The last of several files with one RootName is the one that stays, so every earlier one gets
    /// a fault that names it. Three such files give two faults.
    /// </summary>
    private void CheckNames()
    {
        foreach (TableFile[] tables in files.Where(file => file.Language is null)
            .GroupBy(file => file.RootName).Select(same => same.ToArray()))
            foreach (TableFile lost in tables.SkipLast(1))
                Add(lost, lost.Content!, $"{tables[^1].Source.Path} has the same name and would take its place.");
    }

    private void CheckTable(TableFile original, Node shape, IEnumerable<TableFile> overlays)
    {
        // Filled only by the check of the original, with the path of each text, and then looked up
        // in every language.
        var texts = new List<(string[] Path, Node Text)>();
        Check(original, original.Content!, shape, [], texts);
        foreach (TableFile overlay in overlays)
        {
            Check(overlay, overlay.Content!, shape, [], null);
            CheckCounterpart(overlay, overlay.Content!, original.Content!);
        }

        foreach (string language in languages)
        {
            // Null if the language has no file at all; then each text is reported as not
            // translated.
            Node? translation = overlays.FirstOrDefault(file => file.Language == language)?.Content;
            foreach ((string[] path, Node text) in texts)
            {
                // Follows the path key by key, with list places as "0", "1" and so on. Once a step
                // finds nothing, null is carried to the end.
                if (path.Aggregate(translation, (node, key) => node?[key]) is null)
                    Add(original, text,
                        $"{text} is not translated: add {string.Join('/', path)} to {original.Name}_{language}.json.");
            }
        }
    }

    /// <summary>Checks a value and all below it. An overlay, which collects no texts, may leave keys out.</summary>
    private void Check(TableFile file, Node node, Node shape, string[] path, List<(string[], Node)>? texts)
    {
        // A node that already carries a fault has no value worth comparing, so only that fault is
        // told.
        if (node.Fault is not null)
        {
            Add(file, node, node.Fault);
            return;
        }

        // The first alternative that fits ends the search. A word that does not fit, or a list of
        // the wrong form, leaves the turn to the next one.
        foreach (Node one in shapes.Alternatives(shape))
        {
            if (one.Value is string word)
            {
                if (!Fits(node, word, one)) continue;
                // Only originals collect, and only texts of the shown kind with Hangul in them;
                // the others need no translation.
                if (word == Words.Shown && texts is not null && HasHangul((string)node.Value!)) texts.Add((path, node));
                return;
            }
            // Two dictionaries settle the choice even if their keys differ. Wrong keys are then
            // reported one by one, and no later alternative is tried.
            if (one.Entries is not null && node.Entries is not null)
            {
                CheckEntries(file, node, one, path, texts);
                return;
            }
            if (one.Elements is not null && node.Elements is not null
                && CheckElements(file, node, one.Elements, path, texts))
                return;
        }
        string expected = shape.Value as string ?? (shape.Entries is null ? "list of this shape" : "dictionary");
        Add(file, node, $"{Name(path)}{node} is no {expected}.{Words.Remedy(node, expected)}");
    }

    private void CheckEntries(TableFile file, Node node, Node shape, string[] path, List<(string[], Node)>? texts)
    {
        foreach ((string key, Node value) in node.Entries!)
        {
            // An exact key goes first, then the same key marked optional with "?", then the
            // patterns that begin with "*". A bare "*" takes any key; with a kind after it, the
            // key itself must be of that kind.
            Node? known = shape[key] ?? shape[key + "?"]
                ?? shape.Entries!.FirstOrDefault(entry => entry.Key[0] == '*'
                    && FitsKey(key, entry.Key[1..], entry.Value)).Value;
            if (known is null) Add(file, value, $"{Name(path)}The key \"{key}\" is unknown here.");
            else Check(file, value, known, [.. path, key], texts);
        }
        // No list of texts means an overlay, which may leave keys out.
        if (texts is null) return;
        // Patterns and optional keys need not be present, so only plain keys can be missing.
        foreach (string key in shape.Entries!.Keys)
            if (key[0] != '*' && key[^1] != '?' && node[key] is null)
                Add(file, node, $"{Name(path)}The key \"{key}\" is missing.");
    }

    /// <summary>
    /// False when the list has another length than the shape, or begins with a list where the shape has none.
    /// </summary>
    private bool CheckElements(
        TableFile file, Node node, IReadOnlyList<Node> shape, string[] path, List<(string[], Node)>? texts)
    {
        // A shape of one element, or one that ends in "...", repeats. With [a, b, ...] the period
        // is 2: four elements fit, three do not, and none at all do. Without repetition [a, b?]
        // takes one or two.
        bool repeats = shape is [_] or [.., { Value: "..." }];
        int period = shape is [.., { Value: "..." }] ? shape.Count - 1 : shape.Count;
        int count = node.Elements!.Count;
        if (repeats ? count % period != 0 : count > period || !shape.Skip(count).All(MayMiss)) return false;
        // Decided before any element is checked, because Check adds faults that could not be taken
        // back if another alternative were the right one.
        if (count > 0
            && !shapes.Alternatives(shape[0]).Any(first => first.Elements is null == node.Elements[0].Elements is null))
            return false;
        for (int i = 0; i < count; i++)
            Check(file, node.Elements[i], shape[i % period], [.. path, i.ToString()], texts);
        return true;
    }

    /// <summary>
    /// Only a place described by a word can be optional; a nested list or dictionary must be there.
    /// </summary>
    private static bool MayMiss(Node place) => place.Value is string words && words.EndsWith('?');

    /// <summary>What an overlay changes must be there; lists are merged element by element.</summary>
    private void CheckCounterpart(TableFile overlay, Node node, Node original)
    {
        // Elements are matched by their place, so a different count would pair the wrong ones. An
        // original that is no list counts as 0 in the message.
        if (node.Elements is not null && node.Elements.Count != original.Elements?.Count)
        {
            Add(overlay, node,
                $"The list has {node.Elements.Count} elements, the original {original.Elements?.Count ?? 0}.");
            return;
        }
        // Dictionaries go by key and lists by index written as text. A plain value yields nothing,
        // which ends the descent.
        foreach ((string key, Node value) in node.Entries?.AsEnumerable()
            ?? node.Elements?.Select((e, i) => KeyValuePair.Create(i.ToString(), e)) ?? [])
        {
            if (original[key] is { } counterpart) CheckCounterpart(overlay, value, counterpart);
            else Add(overlay, value, $"The original has no \"{key}\" here.");
        }
    }

    /// <summary>
    /// Wraps the words as a shape, so that a key can use the same alternatives as a value. The key
    /// gets position 0, 0 because only its value is tested; a fault in the kind is placed by the
    /// pattern in the book.
    /// </summary>
    private bool FitsKey(string key, string words, Node place) => words == ""
        || shapes.Alternatives(new(place.Line, place.Column) { Value = words }).Any(one =>
            one.Value is string word && Fits(new(0, 0) { Value = key }, word, place));

    /// <summary>
    /// Null from Words means that the kind itself is unknown. That is a mistake in the book and not
    /// in the data, so it is thrown and ends the run.
    /// </summary>
    private bool Fits(Node node, string word, Node place) => words.Fits(node, word)
        ?? throw new FaultException(book, place.Line, $"There is no kind \"{word}\".", place.Column);

    private void Add(TableFile file, Node node, string text) =>
        faults.Add(new(file.Source.FullPath, node.Line, text, node.Column));

    private static string Name(string[] path) => path.Length == 0 ? "" : string.Join('/', path) + ": ";

    /// <summary>
    /// Covers whole syllables only; a single letter such as ㄱ lies outside the range.
    /// </summary>
    private static bool HasHangul(string text) => text.Any(c => c is >= '가' and <= '힣');
}
