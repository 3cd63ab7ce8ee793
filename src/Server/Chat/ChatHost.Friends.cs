namespace Brix.Host;

// Whispers, friendships and the lists that they leave behind.
internal sealed partial class ChatHost
{
    private const int WhispersKept = 50;

    private SocialLists Social(string account)
    {
        if (social.TryGetValue(account, out SocialLists? lists)) return lists;
        DictionaryObject stored =
            world.Database.Read("SELECT lists FROM social WHERE account = ?1", account) is [[string text]]
                ? (DictionaryObject)Json.ToJsonObject(text, TextOrigin.Chat)!
                : [];
        lists = new(account, stored);
        if (IsHere(account)) social[account] = lists;
        return lists;
    }

    private void Upload(ChatMember member, DictionaryObject changed, List<Write> writes)
    {
        SocialLists lists = Social(member.Account);
        lists.Merge(changed);
        // A list that was on its way meanwhile still had the requests that the player has just answered.
        if (changed.ContainsKey("FriendRequests"))
            Tell(member.Account, new() { ["FriendRequests"] = lists.FriendRequests });
        foreach (string blocked in (changed.Dictionary("Block", false) ?? []).Keys.Where(lists.Block.ContainsKey))
            if (lists.Asked.Remove(blocked)) Withdraw(member.Account, blocked, writes);
        writes.Add(lists.Save());
    }

    /// <summary>Takes a friend request back.</summary>
    private void Withdraw(string asker, string target, List<Write> writes)
    {
        SocialLists theirs = Social(target);
        if (!theirs.FriendRequests.Remove(asker)) return;
        writes.Add(theirs.Save());
        Tell(target, new() { ["FriendRequests"] = theirs.FriendRequests });
    }

    private void Whisper(ChatMember member, string target, ListObject? sent, List<Write> writes)
    {
        CheckPlayer(member, target);
        ListObject line = Line(member, ChatKind.Whisper, sent);
        (string a, string b) = Pair(member.Account, target);
        long id =
            (world.Database.Read("SELECT MAX(id) FROM whispers WHERE a = ?1 AND b = ?2", a, b)[0][0] as long? ?? 0) + 1;
        string text = Json.Serialize(line);
        // One that couldn't be saved may still wait with the same number.
        writes.Add(new("INSERT OR REPLACE INTO whispers VALUES (?1, ?2, ?3, ?4)", a, b, id, text));
        writes.Add(new("DELETE FROM whispers WHERE a = ?1 AND b = ?2 AND id <= ?3", a, b, id - WhispersKept));

        SocialLists own = Social(member.Account), theirs = Social(target);
        // The frame replaces the device's list, which holds the partner already.
        if (!own.Friends.ContainsKey(target)) own.Meet(target, Describe(target));
        own.WhisperConfirm[target] = new ListObject { id, id, world.Clock.Now };
        writes.Add(own.Save());
        Tell(member.Account, WhisperFrame(target, id, text, own));
        if (theirs.Block.ContainsKey(member.Account)) return;

        if (!theirs.Friends.ContainsKey(member.Account)) theirs.Meet(member.Account, Describe(member.Account));
        ListObject marks = theirs.WhisperConfirm.List(member.Account, true);
        theirs.WhisperConfirm[member.Account] = new ListObject { id, marks.Long(1), marks.Long(2) };
        writes.Add(theirs.Save());
        Tell(target, WhisperFrame(member.Account, id, text, theirs));
    }

    private void SendWhispers(ChatMember member, string target)
    {
        (string a, string b) = Pair(member.Account, target);
        var whispers = new DictionaryObject();
        foreach (object?[] row in world.Database.Read(
            "SELECT id, text FROM whispers WHERE a = ?1 AND b = ?2 ORDER BY id", a, b))
            whispers[Key((long)row[0]!)] = row[1];
        member.Send(new() { ["Another"] = target, ["Whisper"] = whispers });
    }

    private void AskFriend(ChatMember member, string target, List<Write> writes)
    {
        CheckPlayer(member, target);
        SocialLists own = Social(member.Account), theirs = Social(target);
        if (theirs.Block.ContainsKey(member.Account) || theirs.Friends.ContainsKey(member.Account)) return;
        if (theirs.FriendRequests.Count >= SocialLists.MostStrangers
            && !theirs.FriendRequests.ContainsKey(member.Account))
            throw new Refusal("상대가 받은 친구 요청이 너무 많습니다.");
        own.Asked[target] = true;
        theirs.FriendRequests[member.Account] = Describe(member.Account);
        writes.Add(own.Save());
        writes.Add(theirs.Save());
        Tell(target, new() { ["FriendRequests"] = theirs.FriendRequests });
    }

    /// <summary>
    /// Accepts what the other has asked for, or ends a friendship on both sides, also with somebody who is gone.
    /// </summary>
    private void AnswerFriend(ChatMember member, string target, bool accepts, List<Write> writes)
    {
        if (accepts) CheckPlayer(member, target);
        SocialLists own = Social(member.Account), theirs = Social(target);
        if (!(accepts ? theirs.Asked : theirs.Friends).Remove(member.Account)) return;
        if (accepts)
        {
            theirs.Friends[member.Account] = Describe(member.Account);
            // Both may have asked.
            theirs.FriendRequests.Remove(member.Account);
            if (own.Asked.Remove(target)) writes.Add(own.Save());
        }
        writes.Add(theirs.Save());
        Tell(target, new() { ["Friends"] = theirs.Friends, ["FriendRequests"] = theirs.FriendRequests });
    }

    private void CheckPlayer(ChatMember member, string target)
    {
        bool exists = target != member.Account
            && (world.Neighbours.Find(target) is not null || world.Accounts.Find(target) is { IsRemoved: false });
        if (!exists) throw new Refusal("그런 플레이어가 없습니다.");
    }

    /// <summary>What lists of players show: nickname, icon and place in the ranking.</summary>
    private ListObject Describe(string account)
    {
        DictionaryObject user = world.Neighbours.Find(account)?.Document(world.Clock.Now)
            ?? world.Accounts.Find(account)!.Documents.User;
        return [user.String("Nickname", ""), Icon(user), world.Rankings.Place(account)];
    }

    private void Tell(string account, DictionaryObject frame)
    {
        foreach (ChatMember member in members.Where(member => member.Account == account)) member.Send(frame);
    }

    private bool IsHere(string account) => members.Any(member => member.Account == account);

    private static DictionaryObject WhisperFrame(string another, long id, string text, SocialLists lists) => new()
    {
        ["Another"] = another,
        ["Whisper"] = new DictionaryObject { [Key(id)] = text },
        ["Whisperers"] = lists.Whisperers,
        ["WhisperConfirm"] = lists.WhisperConfirm,
    };

    /// <summary>Devices sort the keys of whispers as texts.</summary>
    private static string Key(long id) => id.ToString("D10", System.Globalization.CultureInfo.InvariantCulture);

    private static (string A, string B) Pair(string one, string other) =>
        string.CompareOrdinal(one, other) < 0 ? (one, other) : (other, one);
}
