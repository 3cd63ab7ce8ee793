using Brix.Server;

namespace Brix.Host;

/// <summary>
/// Talk between players: lines in channels, whispers and friendships. It runs on the game thread, and whoever speaks is
/// described as the server knows the account, whatever the device sent.
/// </summary>
internal sealed partial class ChatHost(World world, ServerKeys keys)
{
    private const int LongestText = 300, LongestName = 32, MostPaces = 2000;

    private readonly Dictionary<string, ChatChannel> channels = [];
    private readonly Dictionary<string, SocialLists> social = [];
    private readonly List<ChatMember> members = [];

    /// <summary>By account: connecting anew, or twice, gives nobody more to say.</summary>
    private readonly Dictionary<string, ChatPace> paces = [];

    /// <summary>Does what a frame asks. What it can't do, the sender is told under "Error".</summary>
    public void Receive(ChatMember member, string text)
    {
        var writes = new List<Write>();
        try
        {
            if (!member.Pace.Frames.Take(world.Clock.Running)) throw new Refusal("채팅 요청이 너무 많습니다. 잠시 뒤에 다시 시도해 주세요.");
            DictionaryObject frame =
                (Json.ToJsonObject(text, TextOrigin.Chat) as DictionaryObject)?.Dictionary("data", false)
                    ?? throw new Refusal("채팅 요청을 읽을 수 없습니다.");
            Answer(member, frame, frame.String("Target", ""), frame.ConvertValue<object?>("Message", null), writes);
        }
        catch (Exception e) when (e is Refusal or DataFormatException)
        {
            member.Send(new() { ["Error"] = e.Message });
        }
        if (writes.Count > 0) _ = world.Database.Save(writes);
    }

    public void Leave(ChatMember member)
    {
        members.Remove(member);
        if (members.All(other => other.Account != member.Account)) social.Remove(member.Account);
    }

    private void Answer(ChatMember member, DictionaryObject frame, string target, object? message, List<Write> writes)
    {
        string function = frame.String("Function", "");
        if (function == "Join")
        {
            Join(member, frame.String("Channel", ""), frame.String("UserID", ""), message as string ?? "");
            return;
        }
        if (member.Account == "") throw new Refusal("먼저 채널에 들어가야 합니다.");
        switch (function)
        {
            case "Ping": break;
            case "Chat": Speak(member, message, writes); break;
            case "Upload": Upload(member, message as DictionaryObject ?? [], writes); break;
            case "Whisper":
                Whisper(member, target, (message as DictionaryObject)?.List("Message", false), writes);
                break;
            case "GetWhispers": SendWhispers(member, target); break;
            case "FriendRequest": AskFriend(member, target, writes); break;
            case "FriendAccept": AnswerFriend(member, target, message is ListObject, writes); break;
            default: throw new Refusal("채팅 서버가 모르는 요청입니다: " + function);
        }
    }

    private void Join(ChatMember member, string channel, string account, string ticket)
    {
        if (channel.Length is 0 or > LongestName || !Secrets.Same(ticket, keys.ChatTicket(account))
            || world.Accounts.Find(account) is not { IsRemoved: false })
            throw new Refusal("채널에 들어갈 수 없습니다.");
        if (!members.Contains(member)) members.Add(member);
        member.Account = account;
        member.Channel = channel;
        member.Pace = PaceOf(account);
        var frame = new DictionaryObject
        {
            ["Channel"] = channel,
            ["Chattings"] = Channel(channel).Newest(),
            [ChatFrames.Merges] = true,
        };
        Social(account).AddTo(frame);
        member.Send(frame);
    }

    private void Speak(ChatMember member, object? message, List<Write> writes)
    {
        ListObject line = Line(member, ChatKind.Chat, message as ListObject);
        string id = Channel(member.Channel).Add(line, writes);
        var frame = new DictionaryObject
        {
            ["Channel"] = member.Channel,
            ["Chattings"] = new DictionaryObject { [id] = line },
        };
        foreach (ChatMember other in members.Where(other => other.Channel == member.Channel)) other.Send(frame);
    }

    private ChatPace PaceOf(string account)
    {
        if (paces.TryGetValue(account, out ChatPace? pace)) return pace;
        if (paces.Count >= MostPaces) paces.Clear();
        return paces[account] = new();
    }

    private ChatChannel Channel(string name)
    {
        if (!channels.TryGetValue(name, out ChatChannel? channel)) channels[name] = channel = new(name, world.Database);
        return channel;
    }

    /// <summary>A chat record as every device reads it. Of what was sent only the words count.</summary>
    private ListObject Line(ChatMember member, ChatKind kind, ListObject? sent)
    {
        string text = sent?.String((int)ChatElement.텍스트, "") ?? "";
        if (string.IsNullOrWhiteSpace(text)) throw new Refusal("보낼 말이 없습니다.");
        if (text.Length > LongestText) throw new Refusal($"한 번에 {LongestText}자까지 보낼 수 있습니다.");
        if (!member.Pace.Lines.Take(world.Clock.Running)) throw new Refusal("말이 너무 빠릅니다. 잠시 뒤에 다시 보내 주세요.");
        DictionaryObject user = world.Accounts.Find(member.Account)!.Documents.User;
        return
        [
            (long)kind, user.String("Nickname", ""), Icon(user), text, world.Clock.Now, user.String("CreatureID", ""),
            world.Rankings.Place(member.Account), member.Account, user.String("서버", "A").Replace('_', ' '),
        ];
    }

    private static string Icon(DictionaryObject user)
    {
        ListObject worn = user.List("장착", true);
        return worn.String(worn.Count > 4 ? 4 : 3, "") is { Length: > 0 } chosen
            ? chosen
            : user.String("CreatureID", "");
    }

    private enum ChatKind { Chat, Dialog, Whisper }

    private enum ChatElement { Type, 이름, 아이콘, 텍스트 }
}
