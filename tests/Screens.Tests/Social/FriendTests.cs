/*
 * Follows whispers, friend requests, friendships, blocks and the red dots that announce them, from
 * both ends of a relation. Guests act through the host, the player mostly through taps, and the
 * outcome is read from the rows on screen, from the dictionaries in Chattings and from what the
 * guest has heard. Several tests restart the game midway to show what was stored, and some cut the
 * connection to show what must not change without it. A few fill Chattings or call Hub directly
 * where a state would take too many taps to reach.
 */
using Brix;
using Brix.Q5;

namespace Game.Tests.Screens.Social;

public sealed class FriendTests : SocialTest
{
    /// <summary>
    /// The dots inside the chat as text, one character each. The tests below show their order:
    /// unread whispers of friends, open requests, unread whispers of others. So "-xx" is a request
    /// together with a stranger's whisper.
    /// </summary>
    private static string OwnDots =>
        string.Concat(Doors.Get<NotifyFriends>("Chat").Reddots.Select(dot => dot.Active ? 'x' : '-'));

    [Fact]
    public void A_whisper_lights_its_way_is_answered_and_is_still_there_after_a_restart()
    {
        ChatGuest other = Guest("별사탕"), third = Guest("주전자");
        other.Whisper("쉿");
        Settle();
        Assert.True(ChatHasDot);
        Play.Open("Whispers");
        Assert.Equal("--x", OwnDots);

        Tap($"{other.ID}/Whisper");
        Write("왜?");
        // Arrives while his conversation is open and therefore counts as read at once, whereas the
        // whisper of the third player lights the dot and leaves the open conversation alone.
        other.Whisper("그냥");
        Settle();
        Assert.Equal(["쉿", "왜?", "그냥"], Lines);
        Assert.Equal((false, "---"), (ChatHasDot, OwnDots));
        third.Whisper("나도");
        Settle();
        Assert.Equal((3, true), (Lines.Length, ChatHasDot));

        Play.ChatIsDown = true;
        Play.Chat.Break();
        Settle();
        // Unlike a line in the channel, a whisper without a connection is not queued: it stays in
        // the draft, and the conversation at the end of the test does not contain it.
        Write("들려?");
        Assert.Equal("들려?", Draft);

        other.Whisper("자?");
        Play.ChatIsDown = false;
        SteppedGame.Until(() => Lines is [.., "자?"], "what was whispered in between");
        Restart();
        Tap("Chat");
        Assert.Empty(Lines);
        Tap("Whispers");
        // What was read is remembered across the restart: the whispers of the open conversation
        // were seen, those of the third player were not.
        Assert.Equal([("별사탕", false), ("주전자", true)],
            Shown<FriendsItem>().Select(row => (row.Nickname, row.Reddotobj!.Active)));
        Tap($"{other.ID}/Whisper");
        Assert.Equal(["쉿", "왜?", "그냥", "자?"], Lines);
    }

    [Fact]
    public void Requests_are_declined_and_accepted_and_a_friendship_ends_on_both_sides()
    {
        ChatGuest other = Guest("별사탕");
        other.Whisper("친구 하자");
        other.Send("FriendRequest");
        Play.Open("Friends");
        Assert.Equal("-xx", OwnDots);
        Tap("Decline");
        Assert.Empty(Listed);

        other.Send("FriendRequest");
        Tap("Accept");
        // Accepting moves the partner from the whisperers to the friends, and his unread whisper
        // moves with him from the third dot to the first.
        Assert.Equal(("x--", 0), (OwnDots, Chattings.Whisperers.Count));
        // Opens the conversation and leaves it again, so the first whisper is read and the next
        // one finds it closed.
        Tap("Whisper");
        Tap("Friends");
        other.Whisper("고마워");
        Settle();
        Assert.True(Shown<FriendsItem>().Single().Reddotobj!.Active);

        Restart();
        // The guest joins anew after the restart, and what he hears then is the friendship as the
        // host has stored it.
        other.Join();
        Assert.Equal([Account.User], other.Heard.Dictionary("Friends", true).Keys);
        Tap("Chat", "Friends");
        Assert.Equal(["별사탕"], Listed);
        Tap("Remove");
        Assert.Empty(Listed);
        Assert.Empty(other.Heard.Dictionary("Friends", true));
    }

    [Fact]
    public void From_a_face_in_the_chat_somebody_is_whispered_to_befriended_blocked_and_unblocked()
    {
        ChatGuest other = Guest("별사탕");
        string face = $"{other.ID}/Face";
        other.Say("안녕");
        Tap("Chat", face, "Profile/Whisper");
        Write("반가워");
        Assert.Equal(["반가워"], Lines);
        Tap("Back");
        // The last entry is his place in the ranking, and -1 means that none is known.
        Assert.Equal(["별사탕", "C", -1L], Chattings.Whisperers.List(other.ID, true));

        // The profile is closed and opened again to show that the pending request, not just the
        // click, keeps the button disabled.
        Tap(face, "AddFriend", "Profile/Close", face);
        Assert.False(Profile.FriendButton.Interactable);
        Tap("Profile/Close");
        Assert.Equal([Account.User], other.Heard.Dictionary("FriendRequests", true).Keys);
        other.Send("FriendAccept", new ListObject());
        other.TakePlace(4);
        // Opening the profile fetches his new place and writes it into the friend's entry, which
        // is why the row shows 4.
        Tap("Friends", face);
        Assert.Equal((false, 4), (Profile.FriendButton.Interactable, Shown<FriendsItem>().Single().Ranking));
        // Blocking and unblocking before the profile closes leaves no block behind.
        Tap("Block", "Block");
        Assert.Equal((0, true), (Chattings.Block.Count, Profile.WhisperBtn.Interactable));
        Tap("Block");
        Assert.False(Profile.WhisperBtn.Interactable);
        Assert.Empty(Listed);
        Assert.Empty(other.Heard.Dictionary("Friends", true));

        // The friendship is over, and the block is lifted: he may be asked again.
        Tap("Block", "Profile/Close");
        Profile.ShowAnother("별사탕", other.ID);
        Settle();
        Assert.True(Profile.FriendButton.Interactable);
        // Blocked once more, so that the restart has a block to bring back.
        Tap("Block");

        Restart();
        other.Join();
        other.Say("왜 그래");
        other.Whisper("왜 그래");
        other.Send("FriendRequest");
        Tap("Chat");
        // Nothing of the three things sent by the blocked guest gets through: no line, no whisper
        // dot and no request dot.
        Assert.Equal((0, false), (Lines.Length, ChatHasDot));
        Tap("Blocks");
        Assert.Equal(["별사탕", "C", 4L], Shown<BlockItem>().Single().List);
        other.TakePlace(2);
        Tap(face);
        Assert.Equal((false, 2, 2), (Profile.FriendButton.Interactable,
            Shown<BlockItem>().Single().Ranking, Chattings.Block.List(other.ID, true).Long(2)));
        // What he said while blocked does not turn up afterwards; the list begins with his first
        // line after the unblocking.
        Tap("Profile/Close", "Unblock", "Channel");
        other.Say("다행이다");
        Settle();
        Assert.Equal(["다행이다"], Lines);
    }

    [Fact]
    public void Whoever_is_blocked_takes_his_lines_along()
    {
        string silence = ChatLine;
        ChatGuest other = Guest("별사탕");
        Guest("주전자").Say("안녕");
        other.Say("이 바보");
        Settle();
        Assert.Equal("별사탕 이 **", ChatLine);
        Tap("Chat", $"{other.ID}/Face", "Block");
        // The chat line returns to what it showed before anybody spoke. It does not fall back to
        // "안녕", though that line is still listed.
        Assert.Equal(("안녕", silence), (string.Join(", ", Lines), ChatLine));
    }

    [Fact]
    public void The_conversation_with_somebody_who_is_blocked_ends()
    {
        ChatGuest other = Guest("별사탕");
        other.Whisper("안녕");
        Settle();
        // The chat opens on the conversation because the whisper is the newest line, so the face
        // tapped here is the one inside it.
        Tap("Chat", $"{other.ID}/Face", "Block", "Profile/Close");
        Assert.Null(SteppedGame.Live("Conversation/Back"));
        Assert.Null(Hub.WhispererInfo);
    }

    [Fact]
    public void Without_the_chats_host_the_lists_stay_as_they_are_and_the_player_is_told_to_wait()
    {
        ChatGuest friend = Guest("하나"), asker = Guest("둘둘"), blocked = Guest("셋셋");
        Tap("Chat");
        Profile.ShowAnother("하나", friend.ID);
        Settle();
        Tap("AddFriend", "Profile/Close");
        friend.Send("FriendAccept", new ListObject());
        asker.Send("FriendRequest");
        Hub.SetBlock(blocked.ID, ["셋셋", "C", -1L]);
        Settle();
        string[] lists = Kept();
        Assert.Equal([friend.ID, "/", asker.ID, "/", blocked.ID], lists);

        Play.ChatIsDown = true;
        Play.Chat.Break();
        Settle();
        List<string> told = [];
        Toast.Instance!.onShow.Add(told.Add);
        // Five of these taps would change a list: Accept, Decline, Remove, Block and, below,
        // Unblock. Hence five equal notices; the taps that merely open or close something add
        // none.
        Tap("Friends", "Accept", "Decline", "Remove", $"{friend.ID}/Face", "Block");
        // The toggle must spring back, or it would show a block that was not made.
        Assert.False(Profile.BlockingToggle.IsOn);
        Tap("Profile/Close", "Blocks", "Unblock");
        Assert.Equal(Enumerable.Repeat("채팅에 연결하는 중이에요. 잠시 뒤에 다시 해 주세요.", 5), told);
        Assert.Equal(lists, Kept());

        static string[] Kept() =>
            [.. Chattings.Friends.Keys, "/", .. Chattings.FriendRequests.Keys, "/", .. Chattings.Block.Keys];
    }

    [Fact]
    public void Blocking_throws_a_request_away_and_leaves_the_others()
    {
        ChatGuest[] askers = [Guest("하나"), Guest("둘둘"), Guest("셋셋")];
        foreach (ChatGuest asker in askers) asker.Send("FriendRequest");
        Settle();
        // Written past Hub.SetBlock, so this player's request is still there. The next call to
        // SetBlock has to clear the requests of all who are blocked, not just of the one it is
        // given.
        Chattings.Block[askers[0].ID] = new ListObject { "하나" };
        Hub.SetBlock(askers[2].ID, ["셋셋"]);
        Assert.Equal([askers[1].ID], Chattings.FriendRequests.Keys);
        Assert.True(ChatHasDot);
        Hub.SetBlock(askers[1].ID, ["둘둘"]);
        Assert.False(ChatHasDot);
    }

    [Fact]
    public void One_whisper_partner_too_many_takes_the_place_of_the_most_silent_who_is_no_friend()
    {
        for (long i = 0; i < 100; i++)
        {
            // A hundred partners, with i + 1 as the time of the last whisper, make p0 the most
            // silent. He is a friend and is spared, so p1 has to go.
            Chattings.Whisperers[$"p{i}"] = new ListObject { "" };
            Chattings.WhisperConfirm[$"p{i}"] = new ListObject { i + 1 };
        }
        Chattings.Friends["p0"] = new ListObject { "" };
        Chattings.WhisperConfirm["new"] = new ListObject();
        // Forgets what was sent so far, so that the messages counted below come from the three
        // calls alone.
        Play.Chat.Sent.Clear();

        Hub.SetWhisperer("new", ["새", "A", -1L]);
        // Setting the same entry again, or removing somebody who isn't there, must not send
        // anything.
        Hub.SetWhisperer("new", ["새", "A", -1L]);
        Hub.SetWhisperer("stranger", null);

        string sent = Assert.Single(Play.Chat.Sent);
        // Split into three pieces means two finds: p1 is deleted both among the partners and among
        // the confirmed whispers, in one message.
        Assert.Equal(3, sent.Split("\"p1\":null").Length);
        Assert.DoesNotContain("\"p2\"", sent);
        Assert.Equal((100, false), (Chattings.Whisperers.Count, Chattings.WhisperConfirm.ContainsKey("p1")));
    }

    [Fact]
    public void The_mailbox_has_a_dot_for_each_kind_of_letter_that_has_not_expired()
    {
        HashSet<string> lit = [];
        // The handler is called with the present state as it is added, so lit is filled before any
        // letter changes.
        foreach (string path in (string[])["Menu/Letter", "Letterbox/일반우편", "Letterbox/중요우편"])
            Notifications.Instance!.AddEvent(on => _ = on ? lit.Add(path) : lit.Remove(path), path.Split('/'));
        Assert.Equal(["Menu/Letter", "Letterbox/중요우편"], lit);

        // A deadline equal to the present second has already expired; the dot that was lit goes
        // out.
        Play.AddLetter("환영", new() { ["기한"] = Web.Timer.Epoch });
        Assert.Empty(lit);
        Play.AddLetter("later", new() { ["기한"] = Web.Timer.Epoch + 60 });
        // A HashSet promises no order, hence the sorting before the comparison.
        Assert.Equal(["Letterbox/일반우편", "Menu/Letter"], lit.Order());
    }
}
