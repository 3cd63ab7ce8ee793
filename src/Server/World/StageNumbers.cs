/*
 * Counts stages from 0 through the chapters, in the order of the Chapters table, and converts
 * between that number and a stage id.
 */
using Brix.Server;

namespace Brix.Host;

/// <summary>The stages counted through all chapters of the tables, from 0.</summary>
internal static class StageNumbers
{
    public static int Last =>
        Of(BlackboardNet.HexToID(Data.Root.Dictionary("Manager", true).String("마지막 스테이지", ""), 0));

    private static IEnumerable<int> ChapterLengths =>
        Data.Root.Dictionary("Chapters", true).Values.OfType<DictionaryObject>().Select(chapter =>
            chapter.Int("MaxLevel"));

    public static int Of(int id) =>
        ChapterLengths.Take(BlackboardNet.ChapterIndex(id)).Sum() + BlackboardNet.FieldIndex(id);

    /// <summary>
    /// With chapters of 10 and 20 stages, 12 ends in StageID(1, 2): each full chapter is taken off
    /// until the rest fits.
    /// </summary>
    public static int ToID(int number)
    {
        int chapter = 0;
        foreach (int length in ChapterLengths)
        {
            if (number < length) break;
            chapter++;
            number -= length;
        }
        return BlackboardNet.StageID(chapter, number);
    }
}
