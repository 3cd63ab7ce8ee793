using System.Collections.Concurrent;
using System.Globalization;
using Brix.Server;
using Engine;

namespace Brix;

public sealed partial class ChatServer
{
    /// <summary>For each whisper partner: the marks of the last one and the last one read, and when that was.</summary>
    private const string Marks = "WhisperConfirm";

    private const string Requests = "FriendRequests";

    private static readonly Dictionary<string, Action<DictionaryObject>> RecvEvent = [];

    private readonly ConcurrentQueue<string> RecvMessages = new();
    private readonly SortedList<long, object?> Chattings = [];
    private readonly ListObject lastChatList = [];

    // The friend requests that were answered here, until the host's list comes without them.
    private readonly HashSet<string> answered = [];
    private Action<ListObject>? update;

    /// <summary>Hears every frame that holds the key.</summary>
    public static void BindRecv(string key, Action<DictionaryObject> receiver) =>
        RecvEvent[key] = RecvEvent.GetValueOrDefault(key) + receiver;

    public static void UnbindRecv(string key, Action<DictionaryObject> receiver)
    {
        if (RecvEvent.GetValueOrDefault(key) - receiver is { } others) RecvEvent[key] = others;
        else RecvEvent.Remove(key);
    }

    /// <summary>Hears the newest lines, at once when there are some.</summary>
    public void BindOnUpdate(Action<ListObject> listener)
    {
        update += listener;
        if (lastChatList.Count > 0) listener(lastChatList);
    }

    public void UnbindUpdate(Action<ListObject> listener) => update -= listener;

    /// <summary>One frame of the chat host for each of the game's, so that a burst is spread out.</summary>
    private void ReceiveOne()
    {
        if (!RecvMessages.TryDequeue(out string? text)) return;
        BehaviourManager.StopAlarm(sendTimeout);
        if (Read(text) is not DictionaryObject frame) return;
        if (Joinning && frame.String("Error", null) is { } refusal)
            Log.Warn("The chat host refuses the channel: " + refusal);
        if (frame.String("Channel", null) is { } joined)
        {
            // A line of the channel just left may have come in between.
            if (joined != channel) Chattings.Clear();
            channel = joined;
            Clear(Flag.Joinning);
        }
        if (channel.Length == 0) return;

        if (frame.Remove(ChatFrames.Merges)) Merges = true;
        DictionaryObject stored = Data.Root.Dictionary("Chattings", true);
        if (frame.Dictionary(Requests, false) is { } requests) LeaveOutAnswered(requests);
        KeepRead(frame.Dictionary(Marks, false) ?? [], stored.Dictionary(Marks, true));
        foreach ((string key, object? value) in frame) stored[key] = value;
        if (frame.Bool("Ping"))
        {
            Send(ChatFrames.Ping(channel));
            stored.Remove("Ping");
        }
        TakeLines(frame.Dictionary("Chattings", true));
        TakeWhispers(frame.Dictionary("Whisper", true));
        stored.Remove("Whisper");

        Action<DictionaryObject>? receivers = null;
        foreach (string key in frame.Keys) receivers += RecvEvent.GetValueOrDefault(key);
        receivers?.Invoke(frame);
        DataUpdateEvent.Notify("Chattings", frame);
    }

    /// <summary>What was read here stays read, though the host had not heard of it when it wrote.</summary>
    private static void KeepRead(DictionaryObject received, DictionaryObject own)
    {
        foreach (string partner in received.Keys.ToArray())
        {
            if (received.List(partner, false) is not { } marks || own.List(partner, false) is not { } known) continue;
            long last = marks.Long(0);
            if (known.Long(1) > marks.Long(1))
                received[partner] = new ListObject { last, Math.Min(last, known.Long(1)), known.Long(2) };
        }
    }

    private void LeaveOutAnswered(DictionaryObject requests) => answered.RemoveWhere(id => !requests.Remove(id));

    private void TakeLines(DictionaryObject lines)
    {
        if (lines.Count == 0) return;
        foreach ((string id, object? line) in lines)
            if (long.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out long number))
                Chattings[number] = line;
        UpdateList();
        update?.Invoke(lastChatList);
    }

    /// <summary>The newest lines of the first run without a gap: what is missing in between may still come.</summary>
    private void UpdateList()
    {
        int run = Run();
        // A line that never comes must not hold up the talk for ever.
        while (Chattings.Count - run > maxChat)
        {
            Drop(run);
            run = Run();
        }
        if (run > maxChat) Drop(run - maxChat);
        lastChatList.Clear();
        lastChatList.AddRange(Chattings.Values.Take(Math.Min(run, maxChat)));

        int Run()
        {
            int count = 0;
            while (count < Chattings.Count && Chattings.Keys[count] == Chattings.Keys[0] + count) count++;
            return count;
        }

        void Drop(int count)
        {
            for (; count > 0; count--) Chattings.RemoveAt(0);
        }
    }

    private static void TakeWhispers(DictionaryObject whispers)
    {
        foreach (string key in whispers.Keys.ToArray())
            if (whispers[key] is string text) whispers[key] = Read(text);
    }

    /// <summary>Other players' words are never anything but words; what is no JSON is nothing.</summary>
    private static object? Read(string text)
    {
        try { return Json.ToJsonObject(text, TextOrigin.Chat); }
        catch (DataFormatException) { return null; }
    }
}
