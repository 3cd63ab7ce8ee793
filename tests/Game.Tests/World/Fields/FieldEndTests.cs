/*
 * Plays each kind of field to its end through one Expedition per test, and checks what ran, what
 * was spent and where the player stands afterwards. The loops go over kinds: they enter a field,
 * let it be won or end it by death, by giving up or by the clock, and leave the common checks to
 * Ends. The game's state is static and lives on through a loop, so each round begins on the stage
 * that the last one came back to. The constructor's listener refills opened whenever a field
 * opens.
 */
using Brix;
using Brix.Kit;
using Engine;
using static Play.Expedition;

namespace Game.Tests.World;

/// <summary>Every kind of field, ended in every way: which rules run, what it costs, where the road goes on.</summary>
public sealed class FieldEndTests : IDisposable
{
    /// <summary>
    /// Stage is where the player stands, and Before is where he falls back to when he loses it. The
    /// other three name goods in his data.
    /// </summary>
    private const string Stage = "00000002", Before = "00000001", Scroll = "퀘스트스크롤A", Key = "던전열쇠A", Ticket = "입장권";

    /// <summary>
    /// Start and Win are the rules expected in trip.Rules. Price names the goods of which a win
    /// takes one, and is empty where nothing is paid.
    /// </summary>
    private static readonly (string Id, string Start, string Win, string Price)[] kinds =
    [
        (Quest, "StartBattle", "Gameclear", Scroll),
        (Crystals, "StartBattle", "DungeonClear", Key),
        (Doll, "StartBattle", "DungeonClear", Key),
        (Tower, "StartBattle", "DungeonClear", Key),
        (Bosses, "StartBattle", "DungeonClear", Key),
        (Promotion, "StartBattle", "PromotionClear", ""),
        (Arena, "ArenaShowdown", "ArenaClear", Ticket),
    ];

    /// <summary>
    /// Field initialisers run before the constructor's body, so the game is up when the listener is
    /// added to its flow.
    /// </summary>
    private readonly Expedition trip = new(prepare: OnEarlyStage);
    private string opened = "";

    /// <summary>
    /// The text is made at the moment of opening, so data or dead fighters left over from the field
    /// before would show in it.
    /// </summary>
    public FieldEndTests() => WorldScene.Flow!.onOpened.Add(() => opened =
        string.Join(" ", Data.Root.Dictionary("Field", true).Keys.Order())
        + $"; {Expedition.Field.Creatures.Count(creature => !creature.IsDead)} "
        + $"of {Expedition.Field.Creatures.Count()} live");

    private static long Points => Player.User.Dictionary("아레나").Long("승점");

    public void Dispose() => trip.Dispose();

    [Fact]
    public void A_win_is_paid_for_and_leads_back_to_the_stage()
    {
        // With this option off, a won quest leads back to the stage and not on to the next quest.
        Options.퀘스트돌파 = false;
        long points = Points;
        foreach (var kind in kinds)
        {
            // Read anew in each round, because four kinds take the same key.
            long owned = Player.User.Long(kind.Price);
            trip.Enter(kind.Id);
            // These two are brought to their end by the clock. The seconds before it let the party
            // do the damage and beat the bosses that the records below are checked for.
            if (kind.Id is Doll or Bosses)
            {
                Pass(6);
                UntilWave();
                RunOutOfTime();
            }
            Ends(kind.Id, [kind.Start, kind.Win]);
            if (kind.Price != "") Assert.Equal((kind.Id, owned - 1), (kind.Id, Player.User.Long(kind.Price)));
        }
        // The list has the order of the dungeons in kinds: crystals, doll, tower, bosses. All 60
        // crystals were broken, which raises their level from 0 to 1.
        ListReader dungeons = Player.User.List("던전");
        Assert.Equal((1, 60), (dungeons.Dictionary(0).Long("LV"), dungeons.Dictionary(0).Long("최고")));
        Assert.True(dungeons.Dictionary(1).Long("최고") > 1000, "The doll's damage was not counted.");
        Assert.Equal(1, dungeons.Dictionary(2).Long("최고"));
        Assert.InRange(dungeons.Dictionary(3).Long("최고"), 1, 19);
        Assert.Equal([1, 1, 1, 1], DungeonPlay.ClearCount);
        Assert.True(Points > points);
    }

    [Theory]
    [InlineData("fallen")]
    [InlineData("given up")]
    public void A_loss_costs_nothing_but_a_duels_ticket_and_points(string how)
    {
        long scrolls = Owned(Scroll);
        long keys = Owned(Key);
        long tickets = Owned(Ticket);
        long points = Points;
        foreach (var kind in kinds)
        {
            trip.Enter(kind.Id);
            if (how == "fallen") Kill(Party.Members);
            else
            {
                trip.Play.Tap("GiveUp");
                // Only the duel asks before it lets him go; the other fields end at the first tap.
                if (kind.Id == Arena) trip.Play.Tap("Yes");
            }
            // A lost duel runs ArenaClear after Gameover, because it is settled either way.
            Ends(kind.Id, kind.Id == Arena ? [kind.Start, "Gameover", "ArenaClear"] : [kind.Start, "Gameover"]);
        }
        // Seven fields were lost, and the one ticket is all that is missing.
        Assert.Equal((scrolls, keys, tickets - 1), (Owned(Scroll), Owned(Key), Owned(Ticket)));
        Assert.True(Points < points);

        // A monster's end holds no clock as a boss's did.
        UntilWave();
        Kill(Field.Monsters);
        Pass(.5);
        Assert.False(Hud.Pause);
    }

    [Fact]
    public void Giving_up_a_duel_is_asked_first_before_it_begins_too()
    {
        long points = Points;
        // Ask is used here instead of Enter so that the test can step in during the opening,
        // before the fight.
        trip.Ask(Arena);
        Until(() => Field.FieldID == Arena && Now == StageFlow.Phase.Opening, "the duel");
        trip.Play.Tap("GiveUp");
        trip.Play.Tap("No");
        UntilWave();
        // After the No the duel goes on to its wave, and no points have been taken.
        Assert.Equal((Arena, points), (Field.FieldID, Points));
    }

    [Fact]
    public void The_end_of_the_time_wins_only_crystals_and_doll()
    {
        foreach (var kind in kinds)
        {
            trip.Enter(kind.Id);
            // Otherwise the fight might be decided before the clock runs out.
            Freeze();
            Assert.Equal(Look.Color.TextMain, TimeLeft().Color);
            // The time counts upwards, so the limit less 9 leaves nine seconds: with a limit of 60
            // it would stand at 51. That is late enough for the warning colour.
            Hud.FieldTime = Field.BattleField.Int("시간") - 9;
            Pass(.2);
            Assert.Equal(Look.Color.Bad, TimeLeft().Color);
            RunOutOfTime();
            Ends(kind.Id, kind.Id switch
            {
                Crystals or Doll => [kind.Start, kind.Win],
                Arena => [kind.Start, "Gameover", "ArenaClear"],
                _ => [kind.Start, "Gameover"],
            });
        }
        // The crystals were won by the clock with some still whole. Such a win counts but opens no
        // next level.
        Assert.Equal(0, Player.User.List("던전").Dictionary(0).Long("LV"));

        // Nothing of the bosses' rules is left: the clock runs, and a lost stage is lost.
        UntilWave();
        Freeze();
        Assert.False(Hud.Pause);
        RunOutOfTime();
        string told = Data.String("String/필드표시/시간초과", "");
        Until(() => SteppedGame.Words.Contains(told), told, seconds: 3);
        // A copy, so that the same monsters can be looked at after the blow, whatever becomes of
        // the field's own list.
        Brix.IdleGame.CreatureBehaviour[] winners = [.. Field.Monsters];
        Kill(winners);
        Pass(.2);
        Assert.NotEmpty(winners);
        // Once the time is up the stage is decided, so a late blow must not kill the winners and
        // turn the loss into a win.
        Assert.DoesNotContain(winners, winner => winner.IsDead);
        Assert.Equal(Before, trip.Next());

        // The time is the one label on the chip that reads as a whole number. A second number
        // there would make Single throw.
        static Label TimeLeft() =>
            MainScreen.Instance!.StageChip.GetAllBelow<Label>().Single(label => int.TryParse(label.Text, out _));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_run_of_quests_leaves_the_scrolls_of_a_new_day(bool overMidnight)
    {
        // With the option on, a won quest leads straight to the next one as long as the run may go
        // on.
        Options.퀘스트돌파 = true;
        trip.Play.Set(Scroll, 2L);
        trip.Enter(Quest);
        // Skips one day in seconds. The run then ends on the stage and the new day's four scrolls
        // stay whole; without the skip one of the two is spent and the next quest opens.
        if (overMidnight) trip.Play.Skip(86400);
        Assert.Equal(overMidnight ? Stage : "01000002", trip.Next());
        Assert.Equal(overMidnight ? 4 : 1, Owned(Scroll));
    }

    [Theory]
    [InlineData("02000009"), InlineData("02020064")]
    public void The_last_level_of_a_dungeon_is_won_without_the_promise_of_another(string id)
    {
        // Puts the records at the end of the road: level 9 for the crystals and floor 100 for the
        // tower, whose id ends in 64, hexadecimal for 100. The empty entry keeps the doll's place
        // in the list.
        trip.Play.Set("던전", Json.ToJsonObject("""[{"LV": 9, "보상": 9999}, {}, {"최고": 100, "보상": 9999}]""")!);
        trip.Enter(id);
        Assert.Equal(id == "02020064", SteppedGame.Words.Contains("맨 위층이에요"));
        // The blow is repeated, since new waves come until the win.
        Until(() =>
        {
            Kill(Field.Monsters);
            return trip.Rules.Contains("DungeonClear");
        }, "the win");
        // All labels of the banner are joined, so a further line about a next level would fail
        // here.
        Assert.Equal("클리어!", string.Join(' ',
            Engine.Scenes.FindAny<Banner>()!.Object.GetAllBelow<Label>().Select(label => label.Text)));
        Assert.Equal("", trip.Play.Differences());
    }

    [Fact]
    public void Crystals_that_all_broke_in_the_last_second_open_the_next_level()
    {
        trip.Enter(Crystals);
        // Stops at the sixtieth crystal, before the win has been declared, and only then lets the
        // time run out. The level must still rise to 1.
        Until(() =>
        {
            Kill(Field.Monsters);
            return Field.deadMonster == 60;
        }, "the last crystal");
        RunOutOfTime();
        Until(() => trip.Rules.Contains("DungeonClear"), "the win");
        Assert.Equal(1, Player.User.List("던전").Dictionary(0).Int("LV"));
        Assert.Equal("", trip.Play.Differences());
    }

    [Fact]
    public void A_dungeons_reward_waits_for_the_end_of_its_banner()
    {
        trip.Play.Set("던전", Json.ToJsonObject("""[{"보상": 1000000}]""")!);
        trip.Enter(Crystals);
        Until(() =>
        {
            // Killing stops at 54, which leaves the last wave of six standing out of 60. The clock
            // then ends a field that is not cleared, so the level stays 0.
            if (Field.deadMonster < 54) Kill(Field.Monsters);
            return Field is { deadMonster: 54, Monsters.Count: 6 };
        }, "the last wave");
        RunOutOfTime();
        Until(() => trip.Rules.Contains("DungeonClear"), "the win");
        string score = Engine.Scenes.FindAny<DungeonPlay>()!.score.Text;
        Pass(1);
        // The banner says 끝! and not 클리어!, and while it stands the reward must not open over it.
        Assert.Equal(("끝!", false),
            (Engine.Scenes.FindAny<Banner>()!.Object.GetBelow<Label>()!.Text, Doors.IsOpen("Reward")));
        trip.Next();
        DictionaryReader record = Player.User.List("던전").Dictionary(0);
        // The record has to be the very number that was shown as the score during the fight, hence
        // the same grouping of digits.
        Assert.Equal((true, score, 0), (Doors.IsOpen("Reward"), $"{record.Long("최고"):N0}", record.Long("LV")));
    }

    [Fact]
    public void A_closed_game_reopens_on_its_stage_and_only_a_ticket_is_gone()
    {
        long scrolls = Owned(Scroll);
        long keys = Owned(Key);
        long tickets = Owned(Ticket);
        long points = Points;
        // The stage itself comes last, to show that an ordinary stage survives a restart too.
        foreach (string id in kinds.Select(kind => kind.Id).Append(Stage))
        {
            trip.Enter(id);
            trip.Restart();
            UntilWave();
            // The id stands on both sides only so that a failure names its field.
            Assert.Equal((id, Stage, 0, ""),
                (id, Expedition.Field.FieldID, Player.BattleIndex, trip.Play.Differences()));
        }
        // The ticket is gone although the duel was never finished, so it is taken at the start.
        // Scrolls and keys are not, and the points are untouched.
        Assert.Equal((scrolls, keys, tickets - 1, points), (Owned(Scroll), Owned(Key), Owned(Ticket), Points));
        Assert.Empty(trip.Play.Troubles);
    }

    [Theory]
    [InlineData(Arena, true), InlineData(Crystals, false)]
    public void Whoever_quits_hears_what_that_costs(string id, bool costs)
    {
        trip.Enter(id);
        SteppedGame.PressKey(Engine.Key.Escape);
        Until(() => SteppedGame.Words.Contains("끝낼까요"), "the question");
        // The warning belongs to the duel alone, as the crystals cost nothing when they are left.
        Assert.Equal(costs, SteppedGame.Words.Contains("돌아오지 않아요"));
    }

    [Fact]
    public void What_is_refused_leads_back_to_the_stage()
    {
        // A duel without an opponent.
        Battle.EntryField(Arena);
        Assert.Equal(Stage, trip.Next());
        // Only the stage's own start is there, so the refused duel never got as far as a rule.
        Assert.Equal(["StartBattle"], trip.Rules);

        // A promotion below its level.
        trip.Play.Set("LV", 10L);
        trip.Ask(Promotion);
        Assert.Equal(Stage, trip.Next());
        // Restores the level, because a promotion is asked for again further down.
        trip.Play.Set("LV", 180L);

        // The last key is spent in the middle of the fight.
        trip.Enter(Tower);
        trip.Play.Set(Key, 0L);
        Assert.Equal(Stage, trip.Next());
        // This field had already begun, so it ends as a loss before the stage starts.
        Assert.Equal(["StartBattle", "Gameover", "StartBattle"], trip.Rules);

        // The server has corrected the record of the run.
        trip.Enter(Quest);
        trip.Play.Set("플레이/필드", Stage);
        Assert.Equal(Stage, trip.Next());
        // No Gameover this time: the run is dropped without being counted as lost.
        Assert.Equal(["StartBattle", "StartBattle"], trip.Rules);

        // A field that no table has, and a duel whose opponent can't be read.
        trip.Ask("02090000");
        Assert.Equal(Stage, trip.Next());
        Brix.UI.VS.Instance!.Enemy = "Assets/Data/Table/Enemy/Nobody.json";
        trip.Ask(Promotion);
        // Unlike the refusals above, the promotion does open and is left afterwards. The elements
        // are evaluated from left to right, so the first Next gives the promotion and the second
        // the stage.
        Assert.Equal([Promotion, Stage], [trip.Next(), trip.Next()]);
        Assert.DoesNotContain("PromotionClear", trip.Rules);

        Assert.Equal("", trip.Play.Differences());
        // Each refusal has to leave its message, which is why this test looks for faults where
        // others want none.
        Assert.All(
            [Promotion + " is refused", Tower + " is refused", "02090000 can't be played", "opponent has not come"],
            text => Assert.Contains(trip.Play.Faults, fault => fault.Contains(text)));
    }

    [Fact]
    public void An_opponents_damaged_document_stops_nothing()
    {
        // The document is readable JSON with wrong contents: ids that look like paths, a number
        // and nulls among the equipment, an unknown partner and an unknown skill.
        Brix.UI.VS.Instance!.SetEnemy((DictionaryObject)Json.ToJsonObject("""
            {"CreatureID":"../Z","LV":3,"장착":["7F00FFFF",5,null,"?",null,"../x"],"동료선택":["Nobody","C"],"동료정보":{"C":7},"스킬":{"없음":{}}}
            """)!);
        trip.Ask(Arena);
        Assert.Equal([Arena, Stage], [trip.Next(), trip.Next()]);
        // A wave on the stage shows that the game still plays on after the duel.
        UntilWave();
        Assert.Equal("", trip.Play.Differences());
    }

    private static long Owned(string goods) => Player.User.Long(goods);

    /// <summary>The field ends with these rules, the stage follows, and nothing of the field is left.</summary>
    private void Ends(string id, string[] rules)
    {
        // Next comes first, because the checks below are about the stage that it leads to.
        Assert.Equal((id, Stage), (id, trip.Next()));
        // The last StartBattle is the stage's. The list is compared whole, so a rule that ran
        // twice or out of turn fails as well.
        Assert.Equal([id, .. rules, "StartBattle"], trip.Rules.Prepend(id));
        Assert.Equal("Partner_0 Partner_1 Player; 3 of 3 live", opened);
        Assert.Equal("", trip.Play.Differences());
        Assert.Empty(trip.Play.Troubles);
    }
}
