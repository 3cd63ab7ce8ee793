using Brix.Server;
using Engine;

namespace Brix;

public sealed partial class Game
{
    private string reserverField = "";

    /// <summary>The player asks for a field, by its id.</summary>
    public SceneEvent<string> onEntryField { get; } = new();

    /// <summary>While it is off, the last field that was asked for waits.</summary>
    public bool EnableEntryField
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (value && TakeEntry() is { } held) onEntryField.Raise(held);
        }
    }

    internal bool IsFieldAsked => reserverField.Length > 0;

    /// <summary>The field that waits is the one that stands.</summary>
    internal bool IsAskedAgain => reserverField == Field.FieldID;

    /// <summary>There is a level above the quest that is played, open or not.</summary>
    internal bool HasNextQuest => Field.QuestChapter >= 0 && BlackboardNet.FieldIndex(Field.id) < LastQuestLevel;

    private int LastQuestLevel =>
        Stages.Chapter(BlackboardNet.Map.Quest, BlackboardNet.ChapterIndex(Field.id)).Int("MaxLevel") - 1;

    public string StartField => Stages.Current;

    public void EntryField(string id)
    {
        if (EnableEntryField) onEntryField.Raise(id);
        else reserverField = id;
    }

    /// <summary>The field that waits, which it does no longer; none if it is the one that stands already.</summary>
    public string? TakeEntry()
    {
        string held = reserverField;
        reserverField = "";
        return held.Length > 0 && held != Field.FieldID ? held : null;
    }

    /// <summary>Back to the stage; on any other field this is giving up.</summary>
    public void EntryStage() => EntryField(Stages.Current);

    public void EntryLastStage()
    {
        if (Stages.Current != Stages.Furthest) EntryField(Stages.Furthest);
    }

    public string CurrentStage() => Stages.Current;

    public string NextStage() => Stages.After(Stages.Current);

    public string PrevStage() => Stages.Before(Stages.Current);

    /// <summary>The level above the quest just played, as far as it is open.</summary>
    public string NextQuest()
    {
        int chapter = BlackboardNet.ChapterIndex(Field.id);
        int reached = Player.User.List("퀘스트레벨").List(chapter).Int(1);
        int level = Math.Min(BlackboardNet.FieldIndex(Field.id) + 1, Math.Min(reached, LastQuestLevel));
        return BlackboardNet.IDToHex(BlackboardNet.QuestID(chapter, level));
    }
}
