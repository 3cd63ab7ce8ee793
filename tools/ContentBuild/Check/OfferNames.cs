/*
 * Reports offer titles that don't state the level or stage that opens the offer. Untrue goes
 * through the rows of the shop table that has no language, Milestone turns a row's condition into
 * the text to look for, and Titles collects the offer's names from the shop tables of all
 * languages and from the store's list.
 */
using System.Text.RegularExpressions;
using Brix;
using ContentBuild.Tables;

namespace ContentBuild.Check;

/// <summary>An offer is named after the level or the stage that opens it, wherever its name stands.</summary>
internal static partial class OfferNames
{
    public const string Table = "Assets/Data/Table/Shop";
    private const string Store = "Assets/Store";
    /// <summary>
    /// A stage is a hexadecimal number with the chapter above the low byte, both counted from 0:
    /// 0204 reads as 3-5, while 0213 is the twentieth stage and reads as chapter 3 alone.
    /// </summary>
    private const int StagesOfChapter = 20;

    public static IEnumerable<(TableFile File, Node Place, string Text)> Untrue(IReadOnlyList<TableFile> files)
    {
        TableFile? shop = files.FirstOrDefault(file => file is { Name: Table, Language: null });
        foreach ((string id, Node row) in shop?.Content!.Entries ?? new Dictionary<string, Node>())
        {
            if (row["조건"]?.Value is not DataCondition condition || Milestone(condition) is not { } opens) continue;
            foreach ((TableFile file, Node title) in Titles(files, id))
                if (!Number().Matches((string)title.Value!).Any(number => number.Value == opens))
                    yield return (file, title, $"{title} is opened by {opens}, and should say so.");
        }
    }

    private static IEnumerable<(TableFile File, Node Title)> Titles(IEnumerable<TableFile> files, string id) =>
        from file in files
        let row = file.Name switch
        {
            Table => file.Content![id],
            Store => file.Content!.Elements?.FirstOrDefault(product => id.Equals(product["id"]?.Value)),
            _ => null,
        }
        let title = row?["Title"] ?? row?["title"]
        where title?.Value is string
        select (file, title);

    /// <summary>A level, a stage, or the chapter that ends with it.</summary>
    private static string? Milestone(DataCondition condition) => condition.DesData.FullPath switch
    {
        "User/LV" => $"{condition.SrcValue}",
        "User/스테이지/오픈" when Convert.ToInt32($"{condition.SrcValue}", 16) is var stage =>
            (stage & 0xFF) + 1 == StagesOfChapter ? $"{(stage >> 8) + 1}" : $"{(stage >> 8) + 1}-{(stage & 0xFF) + 1}",
        _ => null,
    };

    /// <summary>
    /// Takes the dash along, so a title with 3-5 doesn't pass for level 3 or level 5.
    /// </summary>
    [GeneratedRegex(@"\d+(-\d+)?")]
    private static partial Regex Number();
}
