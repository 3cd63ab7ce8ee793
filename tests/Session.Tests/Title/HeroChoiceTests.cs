/*
 * Checks how a player picks a hero and how a DataSequence hands out its values. The first test
 * takes a SelectCharacter through picks and confirmations, and all its callbacks write to the one
 * events list, so their order is compared too. The others draw straight from a DataSequence: in
 * order, looped and by chance.
 */
using Brix;
using Brix.Q5;
using Engine;
using Game.Tests.Session;

namespace Game.Tests.Title;

public sealed class HeroChoiceTests : SessionTest
{
    private readonly List<string> events = [];

    [Fact]
    public void Each_pick_says_the_next_line_and_only_a_picked_hero_is_sent()
    {
        Login(choosesHero: false);
        new Assets().Initialize();
        SelectCharacter choice = new SceneObject("Choice").Add(new SelectCharacter
        {
            dialogues = "Assets/Data/Subtitle/SelectHero.bytes",
        });
        // Only the first line of a text is kept, so whatever follows its line break is not
        // compared.
        choice.onText.Bind(text => events.Add(text.Split('\n')[0]));
        choice.onDialogueA.Bind(line => events.Add("A: " + line));
        choice.onDialogueB.Bind(line => events.Add("B: " + line));
        choice.onNoChoiceConfirm.Bind(() => events.Add("none"));
        choice.onCharacterConfirm.Bind(() => events.Add("sent"));
        Frame();
        choice.SelecteConfirm();
        // The second A in a row adds no event. Each hero has two lines that come in turn, so A's
        // third counted pick brings "나랑 갈래?" again.
        foreach (string letter in (string[])["A", "A", "B", "A", "B", "A"]) choice.Select = letter;
        Frame(2);
        Assert.Empty(Transport.Sent);
        choice.Select = "B";
        // Confirmed twice, but "sent" may come only once.
        choice.SelecteConfirm();
        choice.SelecteConfirm();
        Frame(2);
        Assert.Equal(
            [
                "마음이 가는 친구를 눌러 보세요.", "none",
                "고깔모자를 쓴 늦잠꾸러기 검사예요.", "A: 나랑 갈래?", "종이배 모자를 쓴 선장이에요.", "B: 아직 안 졸려.",
                "고깔모자를 쓴 늦잠꾸러기 검사예요.", "A: 모자 예쁘지?", "종이배 모자를 쓴 선장이에요.", "B: 밤은 길어.",
                "고깔모자를 쓴 늦잠꾸러기 검사예요.", "A: 나랑 갈래?", "종이배 모자를 쓴 선장이에요.", "B: 아직 안 졸려.", "sent",
            ], events);
        Assert.Equal("B", Stored.String("CreatureID", ""));
    }

    /// <summary>
    /// Past the end Next gives null, shown as "-"; with Loop the fourth draw is 1 again.
    /// </summary>
    [Theory]
    [InlineData((DataSequence.Flag)0, "1 2 3 - -")]
    [InlineData(DataSequence.Flag.Loop, "1 2 3 1 2")]
    public void A_sequence_goes_through_its_list(DataSequence.Flag flag, string expected)
    {
        var sequence = new DataSequence([1L, 2L, 3L], flag);
        Assert.Equal(expected, string.Join(" ", Enumerable.Range(0, 5).Select(_ => sequence.Next() ?? "-")));
    }

    [Fact]
    public void By_chance_each_value_comes_once_a_round()
    {
        SharedRandom.Seed(3);
        var sequence = new DataSequence([.. Enumerable.Range(0, 9).Cast<object>()],
            DataSequence.Flag.Loop | DataSequence.Flag.Random);
        object?[][] rounds =
            [.. Enumerable.Range(0, 3).Select(_ => Enumerable.Range(0, 9).Select(_ => sequence.Next()).ToArray())];
        // Nine draws with nine different values mean that none returns before its round is over;
        // the next round must have another order.
        Assert.All(rounds, round => Assert.Equal(9, round.Distinct().Count()));
        Assert.NotEqual(rounds[0], rounds[1]);
    }
}
