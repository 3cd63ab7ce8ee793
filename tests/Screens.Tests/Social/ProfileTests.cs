/*
 * Covers the profile window for the player himself and for others, together with the places that
 * lead to it: the ranking, the whispers and the news of a hat. One window serves both uses, so
 * several tests switch between them and check that nothing of the previous person remains. Another
 * player's profile is filled from a requested document, so those tests settle before they look.
 * Documents are changed through Play or a guest, and damaged or refused on purpose to see how the
 * window copes.
 */
using Brix;
using Brix.Q5;
using Engine;

namespace Game.Tests.Screens.Social;

public sealed class ProfileTests() : SocialTest(Who.Tester)
{
    /// <summary>
    /// PItems begins with one row for each currency; the rows after those are the stats.
    /// </summary>
    private static string[] Stats => [.. Profile.PItems[Profile.currencies.Length..].Select(row => row.grade!.Text)];

    [Fact]
    public void Face_hat_and_costume_are_stored_on_closing_and_only_when_they_changed()
    {
        // The low three bits open the hats 0 to 2, so Hats/3 is the first of those tapped below
        // that is still locked.
        Play.Set("Helmet", 1u << 25 | 0b111);
        List<string> rules = [];
        DataUpdateEvent.Add(Count, "User", "장착");
        // Opening and closing without a choice must not write the equipment, which would call
        // Count.
        Tap("Profile", "Profile/Close");
        Assert.Empty(rules);

        Tap("Profile");
        Play.DoubleClick("Face");
        // The second face replaces the first, and the tap on the lock does not change the hat.
        // Choices count from zero and are stored as letters: Costumes/1 becomes B and Hats/2
        // becomes C.
        Tap("Faces/B", "Faces/C", "Costume", "Costumes/1", "Hat", "Hats/2", "Hats/3/Lock");
        Assert.Contains("승급 3단계", SteppedGame.Words);
        Assert.Equal("Icon/CharacterC", SpriteAtlasLoader.FindSpriteKey(Profile.Rank.icon.Sprite));
        Assert.Equal(8, Profile.HelmetObj.Parent!.Children.Count);
        // Up to here the choices exist in the window alone; they are stored when it closes.
        Assert.Empty(rules);
        Tap("Profile/Close");
        DataUpdateEvent.Remove(Count, "User", "장착");
        Assert.Equal(("B", "C", ""), (Player.Character!.Costume, Player.Character.Helmet, Play.Differences()));

        // The news of a hat leads there.
        ProfileDoor.ShowHats();
        Settle();
        Assert.NotNull(SteppedGame.Live("Hats/1"));
        SteppedGame.GoBack();
        Assert.Null(SteppedGame.Live("Hats/1"));
        Settle();
        Tap("Hat", "Hats/1");
        Play.Restart();
        // From the fourth entry on the list holds the looks. The face C stands in the middle, and
        // costume and hat are both B since Hats/1 was chosen.
        Assert.Equal(["B", "C", "B"], Player.User.List("장착").ToArray()[3..]);

        void Count(object? change) => rules.Add("Costume");
    }

    [Fact]
    public void Another_with_the_same_document_has_the_same_stats_but_shows_no_goods()
    {
        Tap("Profile");
        string[] own = Stats;
        Assert.Equal($"{Player.Creature!.Properties!.Long("공격력"):N0}", own[0]);
        Assert.Contains("순위 밖", SteppedGame.Words);
        Play.Set("골드", 12345L);
        Assert.Equal("12,345", Profile.PItems[0].grade!.Text);
        // Left open on purpose: the costumes must vanish when the same window turns to somebody
        // else.
        Tap("Costume");

        ChatGuest twin = Guest("쌍둥이");
        // Everything but identity and name is copied, so equal stats show that they are worked out
        // from the document alone.
        foreach ((string key, object? value) in Play.Stored.CloneInChildren())
            if (key is not ("ID" or "Nickname")) twin.Document[key] = value;
        // Places count from zero, so 0 is shown as "1".
        twin.TakePlace(0);
        Profile.ShowAnother("쌍둥이", twin.ID);
        Settle();

        Assert.Equal(own, Stats);
        Assert.Equal(("쌍둥이", "1"), (Profile.NickNameText.Text, Profile.Ranker.ranking!.Text));
        Assert.False(Profile.PItems[0].Object.ActiveInHierarchy);
        Assert.Null(SteppedGame.Live("Hat") ?? SteppedGame.Live("Costumes/1"));

        Play.ChatIsDown = true;
        Play.Chat.Break();
        Tap("AddFriend");
        Assert.Contains("채팅에 연결하는 중이에요.", SteppedGame.Words);

        // The window must bring back the goods that it hid for the other player.
        Tap("Profile/Close", "Profile");
        Assert.True(Profile.PItems[0].Object.ActiveInHierarchy);
    }

    /// <summary>
    /// The values stand where other types or sizes are expected. Nine quintillion still fits a
    /// long, whose limit is about 9.22 quintillion, but adding two of them does not.
    /// </summary>
    [Theory]
    [InlineData("null")]
    [InlineData("\"<b>text\"")]
    [InlineData("-9000000000000000000")]
    [InlineData("9000000000000000000")]
    [InlineData("\"7FFFFFFF\"")]
    public void A_damaged_document_breaks_no_profile(string json)
    {
        ChatGuest other = Guest("별사탕");
        // Wrapped in an array, since a list is what gets parsed; its single entry is the bare
        // value, which may be null.
        object? junk = ((ListObject)Json.ToJsonObject($"[{json}]")!)[0];
        // Whole entries first, then only their leaves.
        foreach (bool deep in (bool[])[false, true])
        {
            foreach ((string key, object? value) in Play.Server.Tester())
                if (key != "ID") other.Document[key] = deep ? Spoiled(value) : junk;
            Profile.ShowAnother("별사탕", other.ID);
            Settle();
            Assert.NotNull(SteppedGame.Live("AddFriend"));
            ScreenCheck.AssertSound(Profile.Object);
        }

        // Keeps the shape of lists and dictionaries and replaces what lies in them, so the damage
        // is met deeper than a wrong type at the top. It builds new containers and leaves the
        // given ones as they were.
        object? Spoiled(object? value) => value switch
        {
            ListObject list => new ListObject(list.Select(Spoiled)),
            DictionaryObject node => node.Aggregate(new DictionaryObject(), (all, entry) =>
            {
                all[entry.Key] = Spoiled(entry.Value);
                return all;
            }),
            _ => junk,
        };
    }

    [Fact]
    public void An_unknown_player_is_told_of_and_a_lost_request_closes_the_window_for_good()
    {
        Profile.ShowAnother("<b>없는이");
        Settle();
        Assert.False(Doors.IsOpen("Profile"));
        // The name comes back with other brackets, so it can't act as markup in the message.
        Assert.Contains("〈b〉없는이 님을 찾지 못했어요", SteppedGame.Words);

        ChatGuest other = Guest("별사탕");
        // Refuses the coming request once. The window and the loading icon must both go, and a
        // later key press must not bring the profile back.
        Play.Transport.Expect(SteppedTransport.Refuses("고장"));
        Profile.ShowAnother("별사탕", other.ID);
        Settle();
        Assert.False(Doors.IsOpen("Profile") || LoadingIcon.Instance!.Object.Active);
        // At first a key may have been meant for what was there before.
        SteppedGame.Pass(40);
        SteppedGame.PressKey(Key.Enter);
        Settle();
        Assert.Equal(2, Play.Transport.Methods.Count(method => method == "GetUser") - 1);
        Assert.False(Doors.IsOpen("Profile") || Profile.User.IsValid);
    }

    [Fact]
    public void Somebody_of_the_ranking_is_whispered_to_and_stays_among_the_partners()
    {
        Play.Open("Ranking");
        // Picks a row that is filled and isn't the player's own, since his own would open his own
        // profile.
        Brix.UI.Ranker row = Doors.ScreenOf("Ranking")!.GetAllBelow<Brix.UI.Ranker>()
            .First(ranker => ranker.UserID != "" && ranker.UserID != Account.User);
        string nickname = row.Nickname;
        Profile.ShowAnother(row);
        Tap("Profile/Whisper");
        Write("안녕");

        // The conversation that is open makes way for the next.
        Profile.ShowAnother("별사탕", Guest("별사탕").ID);
        Settle();
        Tap("Profile/Whisper");
        Assert.Empty(Lines);
        Write("너도");
        Assert.Equal(["너도"], Lines);
        Tap("Back");
        // Both stay listed although the first conversation gave way to the second.
        Assert.Equal((2, true), (Listed.Length, Listed.Contains(nickname)));
    }

    [Fact]
    public void His_own_row_of_the_ranking_has_his_face_in_any_clothes_and_leads_to_his_own_profile()
    {
        Play.Set("장착", new ListObject { "00000000", "", "", "C", "", "" });
        Play.Open("Ranking");
        // Puts the player himself into the list, so his row and his pinned row can be compared;
        // Distinct leaves one face if they agree.
        Doors.Get<Brix.UI.Rankers>("Ranking").Initialize(Brix.UI.Rankers.ListToDictionary(
            [new ListObject { Account.User, 1L, Brix.Server.BlackboardNet.UserToRankerInfo(Player.User) }]));
        string[] faces = [.. Doors.ScreenOf("Ranking")!.GetAllBelow<Brix.UI.Ranker>().Select(row => row.IconName)];
        Assert.Equal([Player.User.String("CreatureID", "")!], faces.Distinct());
        Tap(Account.User);
        Assert.Equal(Player.User.String("Nickname", ""), Profile.NickNameText.Text);
        Assert.Equal((true, false), (IsLive("Hat"), IsLive("AddFriend")));
    }

    [Fact]
    public void The_longest_Korean_name_is_whole_in_the_ranking()
    {
        // Twelve syllables, as many as the chat line shows of a name.
        Play.Set("Nickname", "가나다라마바사아자차카타");
        Play.Set("LV", 500L);
        Play.Open("Ranking");
        Label name = RowOf<Brix.UI.Ranker>("Ranking", "Own").nickname;
        Assert.Equal(Player.User.String("Nickname", ""), name.Text);
        // The lower bound of 1 keeps an empty or unmeasured label from passing as one that fits.
        Assert.InRange(name.FullWidth, 1, name.Object.Parent!.Rect!.Rect.Width);
    }

    [Fact]
    public void His_own_profile_follows_the_stages_that_are_won_behind_it()
    {
        Play.Set("스테이지/오픈", "00000304");
        Play.Open("Profile");
        // The window is already open when the stage changes. The last two pairs of digits, 03 and
        // 05, are shown one higher, as 4-6.
        Play.Set("스테이지/오픈", "00000305");
        SteppedGame.Pass(2);
        Assert.Contains("4-6", Profile.StageText.Text);
    }

    /// <summary>
    /// Nothing, zero and a negative fraction give a dash, and a positive fraction is a gain in
    /// percent: .125 becomes +12.50%. Larger values are whole numbers, so -2.5 loses its fraction.
    /// </summary>
    [Fact]
    public void Stats_read_as_whole_numbers_or_as_gains() => Assert.Equal(
        ["-", "-", "-", "+12.50%", "1,234,567", "-2"],
        new IComparable?[] { null, 0L, -.5, .125, 1234567L, -2.5 }.Select(UserWindow.StatText));
}
