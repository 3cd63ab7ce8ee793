using Brix.Server;
using Engine;

namespace Brix.Q5;

/// <summary>The battlefield on which the player stands.</summary>
public sealed partial class Field : Component
{
    public static Field? Instance { get; private set; }

    /// <summary>Raised with the field's id, as text, when a field stands.</summary>
    public SceneEvent<string> onCreated { get; } = new();

    /// <summary>−1 before the first field.</summary>
    public int id { get; private set; } = -1;

    /// <summary>The id as eight hexadecimal digits.</summary>
    public string FieldID { get; private set; } = "";

    /// <summary>The field is the furthest stage that the player has opened.</summary>
    public bool IsFirstClear { get; private set; }

    public bool IsCratedScene { get; private set; }

    public BlackboardNet.Map FieldMap => BlackboardNet.FieldMap(id);

    /// <summary>The chapter of a quest, −1 on any other field.</summary>
    public int QuestChapter => FieldMap == BlackboardNet.Map.Quest ? BlackboardNet.ChapterIndex(id) : -1;

    public void Create(string id)
    {
        FieldID = id;
        this.id = BlackboardNet.HexToID(id, 0);
        IsFirstClear = id == Player.User.Dictionary("스테이지").String("오픈", "00000000");
        IsCratedScene = true;
        onCreated.Raise(id);
    }

    protected override void OnCreated() => Instance = this;

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    internal static void Reset() => Instance = null;
}
