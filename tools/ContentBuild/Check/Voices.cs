/*
 * Looks up the dialogue file of each partner and reports those that have none or whose random
 * chatter holds too few lines.
 */
using ContentBuild.Tables;

namespace ContentBuild.Check;

/// <summary>Partners talk for hours, so each of them needs enough to say.</summary>
internal static class Voices
{
    public const string Partners = "Assets/Data/Table/Characters", Folder = "Assets/Data/Dialog/";

    private const int IdleLines = 8;

    public static IEnumerable<(TableFile File, Node Place, string Text)> TooQuiet(
        TableFile partners, Func<string, TableFile?> find)
    {
        foreach ((string partner, Node row) in partners.Content!.Entries!)
        {
            if (find(Folder + partner) is not { } dialogue)
            {
                yield return (partners, row, $"\"{partner}\" has nothing to say: write {Folder}{partner}.json.");
                continue;
            }
            Node? chatter = dialogue.Content!["Randoms"];
            // An entry with a list of lines counts each of them, any other entry counts as one: a
            // list of three and two plain entries make 5. Without chatter the sum is 0.
            int lines = chatter?.Elements?.Sum(entry => entry["대사"]?.Elements?.Count ?? 1) ?? 0;
            if (lines < IdleLines)
                yield return (dialogue, chatter ?? dialogue.Content,
                    $"\"{partner}\" has {lines} idle lines and needs at least {IdleLines}.");
        }
    }
}
