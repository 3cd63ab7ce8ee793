/*
 * Checks duels between two player documents: that they end, that mending keeps a sound opponent's
 * numbers, that a damaged document still gives a duel that runs, and that doubles are marked
 * apart. Opponent builds a sound document, and Damage spoils one in place by recursion. Tests that
 * build their own bouts hold a Ring around them, and each bout is disposed before the next begins,
 * because Creatures.List is shared.
 */
using Brix;
using Brix.IdleGame;
using Engine;

namespace Game.Tests.Fights;

public sealed class DuelTests
{
    private static readonly object?[] junk = [null, "junk", -7L, long.MaxValue, double.NaN, true];

    [Fact]
    public void Duels_end_in_time_and_trials_are_won_at_their_levels() =>
        Assert.Empty(new DuelsRun { Stages = [14, 85] }.Run(1, 1, TextWriter.Null));

    [Fact]
    public void Mending_leaves_a_sound_opponent_as_strong_as_he_is()
    {
        using Ring ring = new();
        // Each side gets a document of its own, so a change that mending makes to its argument
        // can't reach the figures it is compared with.
        Assert.Equal(Stats(Opponent()), Stats(OtherPlayer.Mended(Opponent())));

        static string Stats(DictionaryObject user)
        {
            using Bout bout = new(Bout.Party("PromotionA"), user);
            // Join reads the numbers at once, while the bout's creatures are still listed; the
            // bout is disposed only after that.
            return string.Join(' ', Creatures.List.SelectMany(member => member.Properties!.Numerics));
        }
    }

    [Fact]
    public void No_damage_to_an_opponents_document_breaks_the_duel()
    {
        using Ring ring = new();
        var random = new Random(1);
        for (int round = 0; round < 60; round++)
        {
            DictionaryObject document = Opponent();
            // oneIn runs from 3 to 14: round 0 spoils about one value in three, round 11 one in
            // fourteen, and round 12 starts at 3 again.
            Damage(document, random, oneIn: 3 + round % 12);
            using (new Bout(Bout.Party("PromotionA"), OtherPlayer.Mended(document)))
            {
                DictionaryObject stats = Creatures.Hero(Team.Outside)!.Properties!;
                // NaN fails here too, because it sorts below each number.
                Assert.All(["공격력", "생명력"], stat => Assert.InRange(stats.Double(stat), 1, 1e13));
                for (int frame = 0; frame < 10; frame++) Ring.Advance(10);
            }
            Assert.All(ring.TakeLog(), line => Assert.EndsWith("the hero gets nothing from it.", line));
        }
    }

    [Fact]
    public void Doubles_are_told_apart_through_flashes_and_no_mark_outlasts_the_duel()
    {
        using Ring ring = new();
        using (new Bout(Party(), Party()))
        {
            foreach (CreatureBehaviour member in Creatures.List) member.Controller.MatcapEffect();
            for (int frame = 0; frame < 20; frame++) Ring.Advance(10);
            Assert.All(Creatures.List, member => Assert.Equal(member.Team.team == Team.Outside, Marked(member)));
        }
        using (new Bout(Party(), waves: [])) Assert.DoesNotContain(Creatures.List, Marked);

        static DictionaryObject Party() => Bout.Party("PromotionE", "A", ["D", "F"]);

        static bool Marked(CreatureBehaviour member) =>
            member.Controller.Model!.Puppet.Outline != Color.Clear
            || member.Controller.Model.Object.GetBelow<FigureRenderer>()!.RingEffect != "ring";
    }

    private static DictionaryObject Opponent()
    {
        DictionaryObject user = Bout.Party("PromotionE");
        user.Dictionary("인벤토리", true).List("무기", true)[0] = Json.ToJsonObject("""[1, 20, 1, ["일반", "공격력"]]""");
        user.Dictionary("인벤토리", true)["유물"] = Json.ToJsonObject("[[0, 3], [0, 1]]");
        user["도감"] = Json.ToJsonObject("""{"0": [2, 1]}""");
        user["영지"] = Json.ToJsonObject("""{"왕궁": {"LV": 5}}""");
        return user;
    }

    private static void Damage(object? node, Random random, int oneIn)
    {
        if (node is DictionaryObject entries)
        {
            // The keys are copied first, because the loop writes to the dictionary it walks.
            foreach (string key in entries.Keys.ToArray()) entries[key] = Damaged(entries[key]);
            if (random.Next(oneIn) == 0) entries["77"] = new ListObject { 1L };
        }
        else if (node is ListObject list)
        {
            for (int i = 0; i < list.Count; i++) list[i] = Damaged(list[i]);
            if (random.Next(oneIn) == 0) list.AddRange(Enumerable.Range(0, 30).Select(_ => new ListObject { 1L, 1L }));
        }

        object? Damaged(object? value)
        {
            // Contents are damaged before the value itself may be swapped for junk. A value that
            // is neither dictionary nor list passes through Damage untouched, which ends the
            // recursion.
            Damage(value, random, oneIn);
            return random.Next(oneIn) == 0 ? junk[random.Next(junk.Length)] : value;
        }
    }
}
