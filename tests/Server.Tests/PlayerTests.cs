/*
 * Checks through an in-process TestServer what a device can't decide for itself: whose account it
 * is, which name is free, how late it is, who stands where and what was paid for. Calls are queued
 * with Call and go out with Send, which returns the corrections; Ask gets its answer at once. The
 * helper Pass moves the clocks of server and device together, while server.Clock.Pass alone makes
 * time away. Refusals arrive as exceptions, which Refused turns into their message.
 */
using System.Text;
using Brix.Server;

namespace Brix.Host.Tests;

/// <summary>Accounts, names, rankings, gifts and purchases: what only the server knows.</summary>
public sealed class PlayerTests : IDisposable
{
    /// <summary>
    /// Korean syllables as one character each, and taken apart into their letters.
    /// </summary>
    private static readonly NormalizationForm[] forms = [NormalizationForm.FormC, NormalizationForm.FormD];

    /// <summary>
    /// New for each test case, since xUnit creates the class anew, so names and rankings don't leak
    /// from one into the next.
    /// </summary>
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_session_ends_when_another_device_logs_in()
    {
        Device first = NewPlayer("달토끼야"), second = server.NewDevice();
        // Ties the Google login to the first account. The ID "somebody" in the arguments changes
        // nothing about that, as the second device's login shows.
        Assert.Single(first.Ask("AccountTracking", new ListObject { "GoogleLogin", "g1", "somebody" })
            .Dictionary("User", true));
        second.Login("g1", "GoogleLogin");
        Assert.Equal(first.ID, second.ID);
        Assert.Equal("다른 기기에서 접속함", Refused(() => first.Ask("Challengers")));
        Assert.Equal("다른 기기에서 접속함", Refused(() => first.Send()));

        // Each device keeps a password of its own.
        Device third = server.NewDevice(), other = NewPlayer("까치까치");
        third.Login("g1", "GoogleLogin");
        // The logins take turns, so one device's password must survive the others' logins.
        foreach (Device device in (Device[])[first, second, third])
        {
            device.Login();
            Assert.Equal(second.ID, device.ID);
        }
        // A login that is already tied to an account can't be moved to another.
        Assert.Empty(other.Ask("AccountTracking", new ListObject { "GoogleLogin", "g1", other.ID }));
    }

    [Fact]
    public void Passwords_can_not_be_guessed_for_long()
    {
        Device player = NewPlayer("달토끼야"), thief = server.NewDevice();
        // The thief knows the ID but not the password, and his machine isn't the owner's.
        thief.Claim(player.ID, "guess");
        // Eight wrong tries are answered as such; from the ninth on the server no longer looks at
        // them.
        for (int i = 0; i < 8; i++) Assert.Equal("계정의 암호가 맞지 않습니다.", Refused(() => thief.Login()));
        Assert.Equal("틀린 암호로 너무 많이 시도했습니다. 잠시 뒤에 다시 시도해 주세요.", Refused(() => thief.Login()));
        // The lock must not shut out the owner, who has the right password.
        player.Login();
    }

    [Fact]
    public void A_guest_with_a_stale_password_is_known_by_his_device()
    {
        // Unlike the thief above, this one comes from the player's own machine, which makes up for
        // the wrong password.
        Device player = NewPlayer("달토끼야"), restored = server.NewDevice(player.Machine);
        restored.Claim(player.ID, "of last week");
        restored.Login();
        Assert.Equal((player.ID, "달토끼야"), (restored.ID, restored.UserDocument.String("Nickname", "")));
    }

    [Fact]
    public void Stages_can_be_won_after_the_clock_went_back_and_the_server_started_anew()
    {
        Device player = NewPlayer("달토끼야");
        // From here on the account has dates that lie in the server's future.
        server.Clock.SetBack(3600);
        server.Restart();
        player.Login();
        // In this order, because winning the first stage opens the second.
        foreach (string stage in (string[])["00000000", "00000001"])
        {
            player.Call("StartBattle", stage);
            Pass(player, 60);
            player.Call("Gameclear");
            player.Send();
            // No login follows: the next stage is played right after the restart, again with a
            // clock that lies an hour back.
            server.Clock.SetBack(3600);
            server.Restart();
        }
        Assert.Equal("00000002", player.UserDocument.Dictionary("스테이지", true).String("오픈", ""));
    }

    [Theory]
    [InlineData(-3600, 60)]
    [InlineData(3600, 70)]
    public void Calls_can_be_dated_neither_back_nor_ahead(long shift, long counted)
    {
        Device player = NewPlayer("달토끼야");
        long login = player.Now;
        Pass(player, 60);
        player.Call("GamePause", false);
        player.Now += shift;
        player.Call("GamePause", true);
        player.Send();
        // Dated back, the pause counts from the call before it, 60 seconds after the login. Dated
        // an hour ahead, it is held at ten seconds past the server's time: 60 + 10 = 70.
        Assert.Equal(login + counted, player.UserDocument.Long("PauseTime"));
    }

    [Fact]
    public void A_login_counts_the_time_played_and_takes_the_devices_hours()
    {
        Device player = NewPlayer("달토끼야");
        player.LocalHours = -5;
        // Two rounds, to show that the played time adds up and isn't overwritten.
        for (int play = 1; play <= 2; play++)
        {
            Pass(player, 1800);
            player.Call("GamePause", true);
            player.Send();
            // Only the server's clock moves, so these 5000 seconds are time away and must not
            // appear in the sum.
            server.Clock.Pass(5000);
            player.Login();
            Assert.Equal(play * 1800, player.UserDocument.Dictionary("기록", true).Long("접속시간"));
        }
        Assert.Equal(-5, player.UserDocument.Long("LocalHours"));
    }

    [Fact]
    public void A_clock_that_is_put_forward_overnight_costs_no_day()
    {
        const long day = 86400;
        Device player = NewPlayer("달토끼야");
        // The second of his day is then (Now - 28800) % 86400. If that is 36000, he passes 86400 -
        // 36000 - 1800 = 48600 seconds and stands at 84600.
        player.LocalHours = -8;
        player.Login();
        // Half past eleven in the evening.
        Pass(player, day - (player.Now - 8 * 3600) % day - 1800);
        player.Call("Attendance");
        player.Call("CheckAutorecharge");
        player.Send();
        long done = player.UserDocument.Dictionary("출석", true).Long("완료");
        // Half a day later it is half past eleven in the morning by the old hours and half past
        // twelve by the new ones: the next day in both.
        server.Clock.Pass(day / 2);
        player.LocalHours = -7;
        player.Login();
        player.Call("CheckAutorecharge");
        player.Call("Attendance");
        // Device and server must agree on the new day, or corrections would come back.
        Assert.Equal("{}", Json.Serialize(player.Send()));
        // Exactly one day more: the change of hours neither swallows the day nor counts it twice.
        Assert.Equal(done + 1, player.UserDocument.Dictionary("출석", true).Long("완료"));
    }

    [Fact]
    public void Nobody_rests_before_he_has_chosen_his_hero()
    {
        Device player = server.NewDevice();
        // The first round runs without a hero and expects no rest; the same 300 seconds count in
        // the second, after he has chosen.
        foreach (long away in (long[])[0, 300])
        {
            player.Login();
            server.Clock.Pass(300);
            player.Login();
            Assert.Equal(away, player.UserDocument.Dictionary("오프라인", true).Long("시간"));
            // Ends the test after the second round, before a hero would be chosen again.
            if (away > 0) return;
            player.Call("SelectCharacter", "A");
            player.Send();
        }
    }

    [Fact]
    public void The_time_without_a_connection_is_time_away_and_counts_once()
    {
        Device player = NewPlayer("달토끼야");
        // The first round recovers without a login and gives 300. The second logs in before it
        // recovers and adds its 200 only once: 300 + 200 = 500.
        foreach ((bool endsGame, long away) in ((bool, long)[])[(false, 300), (true, 500)])
        {
            Pass(player, endsGame ? 200 : 300);
            player.Ask("NetworkError");
            if (endsGame) player.Login();
            player.Call("NetworkRecovery");
            player.Send();
            player.Login();
            Assert.Equal(away, player.UserDocument.Dictionary("오프라인", true).Long("시간"));
        }
    }

    [Fact]
    public void Requests_need_the_session_s_signature()
    {
        Device player = NewPlayer("달토끼야");
        // Packed now but not yet validly sent, so that the same text can be tried with several
        // signatures.
        string remove = player.Packet("Remove", null);
        Assert.Contains("다른 기기에서 접속함", server.Post(remove, null));
        Assert.Contains("다른 기기에서 접속함", server.Post(remove, Packets.Signature(remove, "guess")));
        // Turns a harmless request into a removal. The signature covers the method's name, so the
        // old one no longer fits.
        string captured = player.Packet("GetUser", "{}"), changed = captured.Replace("GetUser", "Remove");
        Assert.Contains("다른 기기에서 접속함", server.Post(changed, null));
        Assert.Contains("다른 기기에서 접속함", server.Post(changed, player.Sign(captured)));

        // Signed while the account still exists, because the same pair is posted once more after
        // its end.
        string signed = player.Sign(remove);
        Assert.Contains("Data", server.Post(remove, signed));
        // The answer may have been lost.
        Assert.Contains("Data", server.Post(remove, signed));
        // The repeated removal was answered, but the session is over for everything else.
        Assert.Equal("다른 기기에서 접속함", Refused(() => player.Ask("Challengers")));
        // The machine alone would find a guest's account again; after a removal it must lead to a
        // new one.
        Device anew = server.NewDevice(player.Machine);
        anew.Login();
        Assert.NotEqual(player.ID, anew.ID);
        Assert.StartsWith("Guest", anew.UserDocument.String("Nickname", ""));
    }

    [Theory]
    [InlineData("달토끼야", "")] // another player's
    [InlineData("졸린달토끼", "")] // a neighbour's
    [InlineData("$0x:0000", "")] // would be read as a number
    [InlineData(" 까치", "")]
    [InlineData("GuestX", "")]
    [InlineData("꿈등운영자", "")]
    [InlineData("MrSupport", "")]
    [InlineData("까치까치", "까치까치")]
    public void Names_belong_to_one_player(string name, string expected)
    {
        // Takes the first name, so that there is another player to collide with.
        NewPlayer("달토끼야");
        Device player = server.NewDevice();
        player.Login();
        // In both spellings, so a refusal can't be avoided by taking syllables apart. An accepted
        // name comes back in the spelling in which it was asked for, even when he already has it
        // in the other.
        foreach (NormalizationForm form in forms)
            Assert.Equal(expected.Normalize(form), player.Ask("Nickname", name.Normalize(form))
                .Dictionary("User", true).String("Nickname", ""));
    }

    /// <summary>Who has stored it in parts is found by it too, and nobody else can have it.</summary>
    [Fact]
    public void A_name_is_the_same_with_its_syllables_in_parts()
    {
        Device player = NewPlayer("까치까치");
        // Zip gives the first name the joined spelling and the second the split one. With both
        // spellings asked for, that makes four combinations.
        foreach ((string name, NormalizationForm stored) in new[] { "달토끼야", "별토끼야" }.Zip(forms))
        {
            Device owner = NewPlayer(name.Normalize(stored));
            foreach (string asked in forms.Select(name.Normalize))
            {
                // An empty answer is the refusal, as the name has an owner already.
                Assert.Empty(player.Ask("Nickname", asked));
                Assert.Equal(owner.ID,
                    player.Ask("GetUser", new DictionaryObject { ["Nickname"] = asked }).String("ID", ""));
            }
        }
    }

    [Fact]
    public void Neighbours_keep_the_names_by_which_the_first_account_has_met_them()
    {
        Device english = server.NewDevice(), korean = server.NewDevice();
        english.Connect();
        // Set before the first login, because that login settles the neighbours' names.
        english.Language = "en";
        string[] names = Names(english);
        Assert.All(names, name => Assert.Matches("^[A-Za-z]{2,12}$", name));
        // The Korean device comes second and finds the Latin names, and the restart below doesn't
        // choose new ones.
        Assert.Equal(names, Names(korean));
        server.Restart();
        Assert.Equal(names, Names(korean));

        static string[] Names(Device device)
        {
            // He has chosen his language on the title.
            device.ServerList();
            // A ranker holds his details as JSON text at index 2, and the name is again at index 2
            // in there.
            return
            [
                .. device.Login().List("Rankers", true).OfType<ListObject>()
                    .Select(ranker => ((ListObject)Json.ToJsonObject(ranker.String(2, ""))!).String(2, "")!),
            ];
        }
    }

    [Fact]
    public void Players_find_their_place_among_the_neighbours()
    {
        // One long road, where later steps need the earlier ones: the stage win gives a place, the
        // arena comes after it, and the last part looks at the player from outside.
        Device player = NewPlayer("달토끼야");
        player.Call("StartBattle", "00000000");
        Pass(player, 60);
        player.Call("Gameclear");
        long place = player.Send().Dictionary("User", true).Long("랭킹");
        Assert.InRange(place, 1, 200);
        player.Call("StartBattle", "00000001");
        Assert.Equal("{}", Json.Serialize(player.Send()));
        ListObject rankers =
            player.Ask("Rangkers", new DictionaryObject { ["Mode"] = "Normal", ["Count"] = 200L, ["Info"] = null })
                .List("Rankers", true);
        Assert.Equal(200, rankers.Count);
        Assert.True(rankers.List(0, true).Long(1) > rankers.List(199, true).Long(1));
        // Places count from 0, so the index in the list has to equal the place in the neighbour's
        // own document.
        foreach ((int rank, ListObject ranker) in rankers.OfType<ListObject>().Take(3).Index())
        {
            var info = (ListObject)Json.ToJsonObject(ranker.String(2, ""))!;
            DictionaryObject document =
                player.Ask("GetUser", new DictionaryObject { ["ID"] = ranker[0], ["Nickname"] = "" });
            Assert.Equal((document["CreatureID"], document["Nickname"], document["랭킹"]), (info[4], info[2], (long)rank));
        }

        // Opens the arena for the player; without it he has no place and no challengers there.
        player.Call("ArenaSeasonStart", player.Now + 9 * 3600);
        player.Send();
        Assert.InRange(player.UserDocument.Dictionary("아레나", true).Long("랭킹"), 0, 200);
        ListObject challengers = player.Ask("Challengers").List("Challengers", true);
        Assert.Equal(5, challengers.Count);
        DictionaryObject enemy =
            player.Ask("GetUser", new DictionaryObject { ["ID"] = challengers.List(0, true)[0], ["Nickname"] = "" });
        Assert.InRange(enemy.Long("LV"), 1, 2);
        // The default -1 would show a missing entry, so the 0 must really be in the document.
        Assert.Equal(0, enemy.Long("승급진행", -1));

        long start = player.UserDocument.Dictionary("아레나", true).Long("랭킹");
        player.Call("ArenaShowdown", new ListObject { player.Now, challengers.List(0, true)[0], 1500L });
        player.Call("ArenaClear", true);
        player.Send();
        // A lower number is a better place.
        Assert.True(player.UserDocument.Dictionary("아레나", true).Long("랭킹") < start);
        player.Call("StartBattle", "00000001");

        // Who has won more since his last duel meets stronger ones.
        Pass(player, 60);
        player.Call("Gameclear");
        player.Send();
        place = player.UserDocument.Long("랭킹");
        // The arena entry names the stage he has just won, though he hasn't fought another duel
        // since.
        Assert.Equal("00000002", ((ListObject)Json.ToJsonObject(Own().Single().String(2, ""))!).String(1, ""));
        // Changed in the document alone, without a new entry in the ranking. The 9 below shows
        // that the level is read when somebody asks.
        server.World.Accounts.Find(player.ID)!.Documents.User["LV"] = 9L;
        ListObject[] entries =
        [
            .. Entries("Normal").Select(ranker => (ListObject)Json.ToJsonObject(ranker.String(2, ""))!),
        ];
        // The player must stand among the neighbours by his stage, not be appended to them.
        Assert.Equal(entries.Select(entry => entry[1]).OrderDescending(), entries.Select(entry => entry[1]));
        Assert.Equal(9, entries.Single(entry => entry.String(2, "") == "달토끼야").Int(0));
        // He has no points in the next week before he opens the arena.
        Pass(player, 7 * BlackboardNet.DaySeconds);
        Assert.Empty(Own());

        DictionaryObject seen = player.Ask("GetUser", new DictionaryObject { ["ID"] = "", ["Nickname"] = "달토끼야" });
        // Asked for by name, he has the place that he knows himself, but his account data is left
        // out.
        Assert.Equal(place, seen.Long("랭킹"));
        Assert.DoesNotContain("계정", seen.Keys);
        // Whoever is passed while he is away stands one lower, and is shown there.
        Device other = NewPlayer("까치까치");
        // Puts the other one at the top, which moves the player down by one without any call of
        // his.
        server.World.Rankings.Enter(
            Rankings.Stages, server.World.Accounts.Find(other.ID)!, long.MaxValue, []);
        Assert.Equal(place + 1, other.Ask("GetUser", new DictionaryObject { ["ID"] = player.ID }).Long("랭킹"));
        Assert.Empty(player.Ask("GetUser", new DictionaryObject { ["ID"] = "", ["Nickname"] = "아무개" }));

        IEnumerable<ListObject> Own() => Entries("Arena").Where(ranker => ranker.String(0, "") == player.ID);

        // Asks for 300, more than the neighbours fill, so the player is found however low he
        // stands.
        IEnumerable<ListObject> Entries(string mode) =>
            player.Ask("Rangkers", new DictionaryObject { ["Mode"] = mode, ["Count"] = 300L, ["Info"] = null })
                .List("Rankers", true).OfType<ListObject>();
    }

    [Fact]
    public void The_first_win_of_an_arena_week_passes_some_neighbours_and_after_its_end_nobody_passes_him()
    {
        const long week = 7 * BlackboardNet.DaySeconds;
        Device player = NewPlayer("달토끼야");
        // Arena weeks turn by the player's local time, so the distance to the next one is counted
        // in it.
        long local = player.Now + BlackboardNet.LocalSeconds(player.UserDocument);
        // To the very start of a week: if the current one began 100,000 seconds ago, he passes
        // 604,800 - 100,000 = 504,800.
        Pass(player, week - (local - Data.Root.Dictionary("Arena", false).Long("시작")) % week);
        player.Call("ArenaSeasonStart", 0L);
        long start = Place();
        player.Call("ArenaShowdown", new ListObject { player.Now, "n1", 1010L });
        player.Call("ArenaClear", true);
        long won = Place();
        // One win passes at least twenty, but doesn't carry him beyond place 50.
        Assert.InRange(won, 50, start - 20);

        long season = Rankings.Season(player.UserDocument);
        // Entered directly, to give him a place that neighbours could still overtake.
        server.World.Rankings.Enter(season, server.World.Accounts.Find(player.ID)!, 1400, []);
        // Only the server's clock moves, to the last minute of the week. Ten hours later the place
        // in the finished season must be the same.
        server.Clock.Pass(week - 60);
        int last = Position();
        server.Clock.Pass(36000);
        Assert.Equal(last, Position());

        int Position() => server.World.Rankings[season].Position(player.ID);

        // Sends what is queued first, since the document has the new place only after the answer.
        long Place()
        {
            player.Send();
            return player.UserDocument.Dictionary("아레나", true).Long("랭킹");
        }
    }

    /// <summary>Duels are as hard as the opponent has come far, in all that he owns.</summary>
    [Fact]
    public void Neighbours_who_have_come_further_own_more()
    {
        // Sorted by level, so the positions 80, 140 and 199 below stand for neighbours who have
        // come further and further.
        DictionaryObject[] players =
        [
            .. server.World.Neighbours.All.Select(neighbour => neighbour.Document(server.World.Clock.Now))
                .OrderBy(document => document.Long("LV")),
        ];
        Assert.All((string[])["강화레벨", "성장레벨", "도감", "영지", "인벤토리", "스킬", "동료정보"], possession =>
        {
            // Holds only for strictly rising sums: 5, 5, 9 would become 5, 9 and differ.
            double[] owned = [.. ((int[])[80, 140, 199]).Select(i => Sum(players[i][possession]))];
            Assert.Equal(owned.Distinct().Order(), owned);
        });
        // What he wore at first has grown with him.
        Assert.True(Weapon(players[80]) < Weapon(players[199]));
        // Nobody wears a hat of a trial that he hasn't passed, but for the first two.
        Assert.All(players, player => Assert.InRange(
            player.List("장착", true).String(5, "")[0], 'C', (char)Math.Max('D', '@' + player.Long("승급진행"))));

        // The number at index 1 of the first item in the first inventory.
        static long Weapon(DictionaryObject player) =>
            player.Dictionary("인벤토리", true).List(BlackboardNet.Inventories[0], true).List(0, true).Long(1);

        // Adds up the numbers at any depth, so that lists and dictionaries of different shape can
        // be compared. Texts and nulls count as 0.
        static double Sum(object? value) => value switch
        {
            DictionaryObject node => node.Values.Sum(Sum),
            ListObject list => list.Sum(Sum),
            long or int or double => Convert.ToDouble(value),
            _ => 0,
        };
    }

    [Fact]
    public void A_coupon_gives_its_gift_once()
    {
        Device player = NewPlayer("달토끼야");
        (string Code, CouponResult Result, int Letters)[] tries =
            [("없어요", CouponResult.Failed, 0), ("첫등불", CouponResult.Success, 1), ("첫등불", CouponResult.Already, 1)];
        // The same player makes the tries in this order: the third repeats the second and must
        // leave the count of letters at 1.
        foreach ((string code, CouponResult expected, int letters) in tries)
        {
            player.Call("Coupon", code);
            Assert.Equal((long)expected, player.Send().Dictionary("Return", true).Long("Coupon"));
            Assert.Equal(letters,
                player.LetterboxDocument.Keys.Count(id => id.StartsWith("쿠폰", StringComparison.Ordinal)));
        }
    }

    [Fact]
    public void A_purchase_needs_its_receipt_and_is_booked_once()
    {
        Device player = NewPlayer("달토끼야");
        // The receipt is genuine but for another product than the one booked, so nothing is
        // returned.
        Assert.Null(Buy("t1", StoreReceipt.Sign("gem_5500", "t1")));
        Assert.DoesNotContain("t1", player.LetterboxDocument.Keys);
        // The refused try hasn't used up the transaction: with the right receipt t1 still goes
        // through.
        Assert.Equal("gem_1000", Buy("t1", StoreReceipt.Sign("gem_1000", "t1")));
        // The gems come with the letter and are booked only when it is opened.
        player.Call("LetterboxOpen", new ListObject { "t1" });
        player.Send();
        long gems = player.UserDocument.Long("보석");
        Assert.True(gems >= 1000);

        // The store delivers it again, because it never heard that all went well.
        Assert.Equal("gem_1000", Buy("t1", StoreReceipt.Sign("gem_1000", "t1")));
        Assert.DoesNotContain("t1", player.LetterboxDocument.Keys);
        Assert.Equal(gems, player.UserDocument.Long("보석"));

        // Gives the product that the server confirmed, or null if it refused the purchase.
        string? Buy(string transaction, string receipt)
        {
            player.Call("InApp", new DictionaryObject
            {
                ["Store"] = "Local",
                ["ID"] = "gem_1000",
                ["PurchaseID"] = "gem_1000",
                ["Receipt"] = receipt,
                ["transactionID"] = transaction,
                ["타이틀"] = "",
                ["설명"] = "",
            });
            return player.Send().Dictionary("Return", true).String("InApp", null);
        }
    }

    /// <summary>
    /// A named player with a hero. The hero is sent before the name is asked for; tests about
    /// newcomers log a bare device in instead.
    /// </summary>
    private Device NewPlayer(string nickname)
    {
        Device device = server.NewDevice();
        device.Login();
        device.Call("SelectCharacter", "A");
        device.Send();
        device.Ask("Nickname", nickname);
        return device;
    }

    /// <summary>
    /// Time that is played: moving the server's clock alone would make the device's next calls look
    /// late.
    /// </summary>
    private void Pass(Device device, long seconds)
    {
        server.Clock.Pass(seconds);
        device.Now += seconds;
    }

    /// <summary>
    /// Fails if the request goes through or breaks with another exception, so it also proves the
    /// refusal itself.
    /// </summary>
    private static string Refused(Action request) => Assert.Throws<InvalidOperationException>(request).Message;
}
