/*
 * Drives the channel chat, the one-line preview on the main screen and the whisper conversation
 * through the real screens, with guests as the other players. A typical test opens the chat by
 * taps, lets guests speak or writes itself, settles the game and then compares Lines, what the
 * open list shows, with ChatLine, the preview. Settling comes before the check wherever a message
 * travels through the host. The tests of list length and scrolling hand messages straight to
 * Hub.OnAddChatting instead, so that numbering and frame counts stay exact.
 */
using Brix;
using Brix.Q5;
using Engine;

namespace Game.Tests.Screens.Social;

public sealed class ChatTests : SocialTest
{
    [Fact]
    public void Two_players_talk_and_find_their_lines_once_after_a_reconnect_and_a_restart()
    {
        // Thirteen syllables on purpose: the chat line shows the first twelve, while the list
        // keeps each message whole.
        ChatGuest other = Guest("열세글자나되는아주긴이름임");
        Tap("Chat");
        // Blanks alone are not sent but stay in the draft, which is why the line that follows
        // arrives as "   안녕" with three blanks in front.
        Write("   ");
        Assert.Empty(Lines);
        Write("안녕");
        other.Say("응");
        other.Say("응");
        other.Say("이 바보 개발자");
        Settle();

        // The two equal answers must both stay: dropping repeats after a reconnect may not go by
        // text alone.
        string[] talk = ["   안녕", "응", "응", "이 ** 개발자"];
        Assert.Equal(talk, Lines);
        Assert.Equal([true, false, false, false], Shown<ChattingItem>().Select(row => row.Reserve));
        Assert.Equal(("", "열세글자나되는아주긴이름 이 ** 개발자"), (Draft, ChatLine));

        // After the break the chat has to rejoin by itself, and the lines the host hands out again
        // must not be listed twice.
        Play.Chat.Break();
        Settle();
        Assert.True(Chattings.IsJoined);
        Assert.Equal(talk, Lines);

        string newest = ChatLine;
        Restart();
        Assert.Equal(newest, ChatLine);
        Tap("Chat");
        Assert.Equal(talk, Lines);
    }

    [Fact]
    public void Who_changes_his_language_talks_with_those_who_speak_it()
    {
        Tap("Chat");
        // A word that no line contains, so the first round passes its check; from then on it holds
        // the line of the language just left, which must be gone from the chat line.
        string said = "nothing";
        foreach ((string language, string line) in ((string, string)[])[("ko", "안녕"), ("en", "hello"), ("ko", "또 왔어")])
        {
            Setup.Instance!.CurrentISO = language;
            Settle();
            Assert.DoesNotContain(said, ChatLine);
            Write(said = line);
            Settle();
        }
        // Back in Korean, the first Korean line is listed again and "hello" is not, so lines
        // belong to the channel of their language.
        Assert.Equal(("ko.A", "안녕, 또 왔어"), (ChatServer.Instance!.Channel, string.Join(", ", Lines)));
    }

    [Fact]
    public void Whoever_opens_the_chat_can_write_at_once_and_one_escape_leaves_it()
    {
        Tap("Chat");
        foreach (string line in (string[])["안녕", "누구 있어요?"])
        {
            SteppedGame.Type(line);
            SteppedGame.PressKey(Key.Enter);
        }
        SteppedGame.Type("저예요");
        Tap("Send");
        SteppedGame.Type("아무도 없네");
        SteppedGame.PressKey(Key.Enter);
        Settle();
        Assert.Equal(["안녕", "누구 있어요?", "저예요", "아무도 없네"], Lines);

        ChatGuest other = Guest("별사탕");
        // In each way the last name is the tap that should put the cursor into the input, and
        // those before it prepare the screen. ["Whisper"] has nothing to prepare, so way[..^1] is
        // empty.
        string[][] ways = [["Chat/Close", "Whisper"], ["Blocks", "Channel"], ["Whisper"], ["Channel"]];
        foreach (string[] way in ways)
        {
            Tap(way[..^1]);
            // The tap on Whisper needs a profile to be open, so the guest's is shown first.
            if (way[^1] == "Whisper") Profile.ShowAnother("별사탕", other.ID);
            Tap(way[^1]);
            // Typed without touching the input: the text reaches the draft only if the last tap
            // gave it the focus.
            SteppedGame.Type("여기요");
            Assert.Equal("여기요", Draft);
            SteppedGame.PressKey(Key.Enter);
        }
        SteppedGame.GoBack();
        Assert.False(Doors.IsOpen("Chat"));
    }

    [Fact]
    public void Going_back_leaves_what_is_open_in_the_chat_before_the_chat_itself()
    {
        Tap("Chat");
        // A double click must leave the filters open, not open them and shut them again.
        Play.DoubleClick("Filters");
        Assert.NotNull(SteppedGame.Live("FilterChat"));
        SteppedGame.GoBack();
        Assert.Equal((null, true), (SteppedGame.Live("FilterChat"), Doors.IsOpen("Chat")));

        ChatGuest other = Guest("별사탕");
        other.Whisper("안녕");
        Settle();
        Tap("Whispers", $"{other.ID}/Whisper");
        Assert.NotNull(SteppedGame.Live("Conversation/Back"));
        SteppedGame.GoBack();
        Assert.Equal((null, true), (SteppedGame.Live("Conversation/Back"), Doors.IsOpen("Whispers")));
        // Leaving for another tab ends the conversation too, so returning to Whispers shows the
        // list of partners.
        Tap($"{other.ID}/Whisper", "Channel", "Whispers");
        Assert.Null(SteppedGame.Live("Conversation/Back"));

        // Closes the chat with the filters still open; they must not be there when it opens again.
        Tap("Channel", "Filters", "Chat/Close");
        Settle();
        Tap("Chat");
        Assert.Null(SteppedGame.Live("FilterChat"));
        Tap("Blocks");
        SteppedGame.GoBack();
        Assert.False(Doors.IsOpen("Chat"));

        // The line on the main screen leads to where it was said.
        Settle();
        Tap("Chat");
        Assert.True(Doors.IsOpen("Whispers"));
    }

    [Fact]
    public void Lines_written_without_a_connection_are_sent_later_at_a_pace_that_the_host_takes()
    {
        Tap("Chat");
        Play.ChatIsDown = true;
        Play.Chat.Break();
        Settle();
        string[] held = ["1", "2", "3", "4", "5", "6", "7"];
        // Six lines are written while the host is away and the seventh is kept for later. Nothing
        // is listed until the host has taken it.
        foreach (string line in held[..^1]) Write(line);
        Assert.Empty(Lines);

        Play.ChatIsDown = false;
        SteppedGame.Until(() => Lines.Length > 0, "the first line");
        // Written while earlier lines may still be waiting, so it has to queue behind them instead
        // of overtaking.
        Write(held[^1]);
        // A hundred long frames at most, so that a line that gets lost fails the comparison below
        // instead of hanging the test.
        for (int i = 0; i < 100 && Lines.Length < held.Length; i++) SceneLoop.Current.Advance(SceneLoop.LongestFrame);
        Assert.Equal(held, Lines);

        // With the connection back, seven lines in one go are more than is accepted, and the
        // player is told so.
        foreach (string line in held) Write(line);
        Assert.Contains("보내지 못했어요", SteppedGame.Words);
    }

    [Fact]
    public void An_open_chat_goes_on_telling_how_old_its_lines_are()
    {
        Tap("Chat");
        Guest("별사탕").Say("안녕");
        Settle();
        // 120 seconds make two minutes. No new line arrives, so the row has to renew its age by
        // itself.
        Play.Skip(120);
        SteppedGame.Until(() => Shown<ChattingItem>().Single().time.Text.StartsWith("2분"), "the line's age", 90);
    }

    [Fact]
    public void Whatever_others_write_or_are_called_stays_words_in_its_place()
    {
        ChatGuest other = Guest("<size=200>" + new string('뷁', 50));
        string[] written =
            ["<color=#FF0000>{0}</color>", "$0x:00000017", new string('W', 300), "a" + new string('\n', 200) + "b"];
        foreach (string text in written) other.Say(text);
        other.Send("FriendRequest");
        Tap("Chat");

        // Line breaks turn into blanks one for one: the last text becomes "a", 200 blanks and "b",
        // on a single line.
        Assert.Equal(written.Select(text => text.Replace('\n', ' ')), Lines);
        Assert.All(Shown<ChattingItem>(), row =>
        {
            Assert.False(row.text.Style.Rich || row.nickname.Style.Rich);
            Assert.InRange(row.text.VisibleSize.X, 1, 720);
            Assert.InRange(HitTest.MiddleOf(row.time.Object).X, 0, Screen.Width);
        });
        // The friend request sent above puts the same long name into the friends list and then
        // into the profile, where the layout has to hold as well.
        Tap("Friends");
        ScreenCheck.AssertSound(Doors.ScreenOf("Chat")!);
        Tap($"{other.ID}/Face");
        ScreenCheck.AssertSound(Profile.Object);
    }

    [Fact]
    public void The_list_keeps_the_last_hundred_also_while_hidden_and_follows_only_from_the_bottom()
    {
        Tap("Chat");
        // Position 0 is the bottom and 1 the top. The numbers run on through the whole test, so
        // each call to Add starts where the one before ended.
        Add(0, 30);
        ScrollView view = Shown<ChattingList>().Single().Object.Get<ScrollView>()!;
        Assert.Equal(0, view.VerticalPosition, 3);
        view.VerticalPosition = 1;
        Add(30, 1);
        Assert.Equal(1, view.VerticalPosition, 3);

        // One that comes just as he turns to another tab doesn't keep it from following.
        view.VerticalPosition = 0;
        Add(31, 1, frames: 0);
        Doors.Open("Blocks");
        Settle();
        Tap("Channel");
        Assert.Equal(0, view.VerticalPosition, 3);
        Add(32, 5);
        Assert.Equal(0, view.VerticalPosition, 3);
        (int width, int height) = (Screen.Width, Screen.Height);
        // A lower window must not lift the list off its bottom; the old size is put back before
        // the test goes on.
        Screen.Resize(width, height * 3 / 4);
        SteppedGame.Pass(3);
        Assert.Equal(0, view.VerticalPosition, 3);
        Screen.Resize(width, height);

        Tap("Blocks");
        // The numbers now reach 149. The list is trimmed while its tab is hidden, and the hundred
        // that remain are 50 to 149.
        Add(37, 113);
        Assert.Equal(100, Doors.Get<ChattingList>("Channel").Count);
        Tap("Channel");
        Assert.Equal(Enumerable.Range(50, 100).Select(i => $"{i}"), Lines);

        // What he reads further up stays in its place while the oldest lines go.
        view.VerticalPosition = .5f;
        SteppedGame.Pass(3);
        SceneObject read = Shown<ChattingItem>().Single(row => row.text.Text == "100").Object;
        float place = HitTest.MiddleOf(read).Y;
        Add(150, 40);
        Assert.Equal(place, HitTest.MiddleOf(read).Y, 1);

        static void Add(int first, int count, int frames = 3)
        {
            for (int i = first; i < first + count; i++)
                Hub.OnAddChatting(Chattings.UserMessage(Chattings.Type.Chat, $"{i}"));
            SteppedGame.Pass(frames);
        }
    }

    [Fact]
    public void The_talk_of_the_field_is_listed_and_reaches_the_chat_line_only_when_its_switch_is_on()
    {
        string silence = ChatLine;
        // Said before the chat is opened and with the switch off, yet listed once the switch goes
        // on. The line of an unknown speaker is left out even then.
        Say("A_3", "졸려");
        Say("nobody_1", "누구게");
        Tap("Chat");
        Assert.Empty(Lines);
        Assert.Equal(silence, ChatLine);

        Tap("Filters", "FilterDialog", "FilterChat");
        Assert.Equal(["졸려"], Lines);
        Assert.False(Shown<ChattingItem>().Single().face.Enabled);
        Say("A", "가자");
        Guest("별사탕").Say("안녕");
        Settle();
        // The mask is 6 with the chat switch off and the other two on; all three make 7. The third
        // line is the guest's: his switch keeps it off the chat line but not out of the list.
        Assert.Equal((6, "도담 가자", 3), (Brix.Options.ChatFilter, ChatLine, Lines.Length));
        // Turning switches makes the chat line choose again among what was already said, without
        // waiting for a new message.
        Tap("FilterChat", "FilterDialog");
        Assert.Equal("별사탕 안녕", ChatLine);

        ChatGuest blocked = Guest("심술이");
        Hub.SetBlock(blocked.ID, ["심술이"]);
        Say("A", "졸려");
        blocked.Say("야");
        Settle();
        Assert.Equal("별사탕 안녕", ChatLine);
        Tap("FilterDialog");
        Setup.Instance!.CurrentISO = "en";
        Settle();
        Say("A", "go");
        Assert.Equal("Dodam go", ChatLine);

        static void Say(string speaker, string line) => Talkbox.Pop()!.Show(default, line, speaker);
    }

    [Fact]
    public void The_talk_of_the_field_leaves_half_of_the_list_to_the_players()
    {
        Brix.Options.ChatFilter = 7;
        Tap("Chat");
        // Of sixty player lines the last fifty stay, p10 to p59, and of three hundred field lines
        // the last fifty, d250 to d299. The tab is changed at i = 200 so that the halves hold for
        // a visible and a hidden list.
        for (int i = 0; i < 60; i++) Hub.OnAddChatting(Chattings.UserMessage(Chattings.Type.Chat, $"p{i}"));
        for (int i = 0; i < 300; i++)
        {
            if (i == 200) Tap("Blocks");
            Hub.OnAddChatting(Chattings.UserMessage(Chattings.Type.Dialog, $"d{i}"));
        }
        Tap("Channel");
        string[] players = [.. Enumerable.Range(10, 50).Select(i => $"p{i}")];
        Assert.Equal([.. players, .. Enumerable.Range(250, 50).Select(i => $"d{i}")], Lines);

        // Nor does it cost a line where it isn't listed.
        Tap("Filters", "FilterDialog");
        Hub.OnAddChatting(Chattings.UserMessage(Chattings.Type.Dialog, "d300"));
        Assert.Equal(players, Lines);
    }

    [Fact]
    public void A_new_whisper_of_another_reaches_the_chat_line_while_its_switch_is_on()
    {
        ChatGuest other = Guest("별사탕");
        other.Whisper("이 바보");
        Settle();
        Assert.Equal("별사탕 이 **", ChatLine);

        Tap("Chat");
        // The newest line is a whisper, so opening the chat leads into that conversation rather
        // than to the channel.
        Assert.Equal(["이 **"], Lines);
        other.Say("안녕");
        Write("왜?");
        Tap("Channel", "Filters", "FilterWhisper");
        other.Whisper("그냥");
        Settle();
        Assert.Equal("별사탕 안녕", ChatLine);
        Tap("FilterWhisper");
        other.Whisper("있잖아");
        Settle();
        Assert.Equal("별사탕 있잖아", ChatLine);
        // With whispers off the chat line falls back to the last channel line, although newer
        // whispers exist.
        Tap("FilterWhisper");
        Assert.Equal("별사탕 안녕", ChatLine);
        Tap("FilterChat");
        Assert.DoesNotContain("안녕", ChatLine);
        Tap("FilterChat");
        Assert.Equal("별사탕 안녕", ChatLine);
    }

    /// <summary>
    /// Units are cut off, not rounded: 3599 seconds are still 59 minutes and 86399 still 23 hours.
    /// Zero and negative ages, as when clocks differ, give no text.
    /// </summary>
    [Fact]
    public void Ages_are_told_in_their_largest_whole_unit() => Assert.Equal(
        ["", "", "59초 전", "1분 전", "59분 전", "1시간 전", "23시간 전", "1일 전"],
        new long[] { -5, 0, 59, 60, 3599, 3600, 86399, 86400 }.Select(ChattingItem.TimeString));
}
