/*
 * Draws a fight from a seed: a party, a frame rate, and either an opponent with the same stored
 * base or a field near the party's chapter. The constructor makes these draws, and Begin goes on
 * with the same generator for waves and formation after seeding the shared random numbers. A seed
 * repeats its fight only while the draws keep their order and Begin is called once, since each
 * draw moves the generator on.
 */
using Brix;
using Brix.IdleGame;
using Brix.Q5;
using Brix.Server;

namespace Game.Tests.Fights;

/// <summary>
/// All that a seed decides of a fight. Most parties meet their match; some are far too weak or too strong.
/// </summary>
internal sealed class RandomFight
{
    private readonly Random random;
    private readonly int seed;
    private readonly DictionaryObject party;
    /// <summary>
    /// Exactly one of the two is set: opponent for a duel, field for a fight against waves.
    /// </summary>
    private readonly DictionaryObject? opponent, field;

    public RandomFight(int seed)
    {
        this.seed = seed;
        random = new(seed);
        string stored = $"{Pick("Promotion", "Hard")}{Pick("ABCDEFG".ToCharArray())}";
        party = Party(stored);
        FramesASecond = Pick(10, 10, 30);
        if (random.Next(4) == 0)
        {
            opponent = Party(stored);
            return;
        }
        // Next leaves out its upper bound, so the field lies from one chapter below to two above,
        // before the clamp to 0 to 7.
        int chapter = BlackboardNet.ChapterIndex(party.Dictionary("스테이지", true).String("현재", "")!) + random.Next(-1, 3);
        field = random.Next(4) > 0
            ? Pick([.. FieldTable.GetStageField(Math.Clamp(chapter, 0, 7)).Values])
            : (DictionaryObject)Pick(FieldTable.LoadFieldTable(Pick("QuestField", "DungeonField"))!.Values)!;
    }

    public int FramesASecond { get; }

    public Bout Begin()
    {
        SharedRandom.Seed(seed);
        if (field is null) return new(party, opponent!);
        var waves = Bout.WavesOf(field).ToArray();
        return new(party, [Pick(waves), waves[^1]], Pick(Enum.GetValues<Formation>()));
    }

    public override string ToString() =>
        $"{Describe(party)} against "
        + (opponent is null ? string.Join(' ', field!.List("몬스터", true)) : Describe(opponent));

    private static string Describe(DictionaryObject user) =>
        string.Join(' ', [user["ID"], .. user.List("동료선택", true), .. user.List("스킬슬롯", true).List(0, true)]);

    private DictionaryObject Party(string stored)
    {
        string[] skills =
            [.. Manager.Instance.GetCreatureData(CreatureData.Hero).skills.Skip(1).Select(skill => skill.Name)];
        string[] partners = [.. Data.Root.Dictionary("Characters", true).Keys];
        // Repeated numbers are weights: two partners come three times in five.
        return Bout.Party(
            stored, Pick("A", "B"), Some(partners, Pick(0, 1, 2, 2, 2)), Some(skills, Pick(0, 2, 5, 5, 5, 16)));
    }

    private T Pick<T>(params T[] choices) => choices[random.Next(choices.Length)];

    private string[] Some(string[] all, int count)
    {
        // Shuffles the array in place, which Party has built for this call, and takes its
        // beginning, so no place is drawn twice. A count above the length throws.
        random.Shuffle(all);
        return all[..count];
    }
}
