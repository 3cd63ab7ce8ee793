using Brix.IdleGame;
using Brix.Server;
using Engine;

namespace Brix;

/// <summary>
/// Holds the script of the current field and plays the part of it that answers a trigger: step by step, each
/// waiting for all that it has started. Every run ends with <see cref="onEnd"/>, also an empty or a broken one;
/// only a release is silent.
/// </summary>
public sealed partial class Scenario : Component
{
    private const int NoField = -1;
    private const string DataKey = "Scenario", Files = "Assets/Data/Fields/Scenario";

    private int fieldID = NoField;
    private Flags flags = Flags.Playtime;
    private bool isCutscene;

    [Flags]
    public enum Flags { Playtime = 1, Cutscene = 2, Disabletimline = 4 }

    /// <summary>Runs once, at the next <see cref="OnFadeInCutscene"/>.</summary>
    public event Action? FadeInCutscene;

    public static Scenario? Instance { get; private set; }

    /// <summary>Both are raised with the trigger.</summary>
    public SceneEvent<string> onStart { get; } = new();
    public SceneEvent<string> onEnd { get; } = new();

    /// <summary>The scene answers by covering the screen and calling <see cref="OnFadeInCutscene"/>.</summary>
    public SceneEvent<bool> onCutscene { get; } = new();

    public DictionaryObject? table { get; private set; }

    /// <summary>Whether the field's time is shown.</summary>
    public bool Playtime
    {
        get => Has(Flags.Playtime);
        set => Set(Flags.Playtime, value);
    }

    public bool Cutscene
    {
        get => Has(Flags.Cutscene);
        set
        {
            if (value == Cutscene) return;
            Set(Flags.Cutscene, value);
            onCutscene.Raise(value);
        }
    }

    public bool EnableTimeline
    {
        get => !Has(Flags.Disabletimline);
        set => Set(Flags.Disabletimline, !value);
    }

    /// <summary>
    /// Loads the script of a field that the player has not been past, and runs a trigger.
    /// False without a script, and while the component is switched off.
    /// </summary>
    public bool Initialize(string fieldID, string when)
    {
        if (!Prepare(fieldID))
        {
            onEnd.Raise(when);
            return false;
        }
        Do(when);
        return true;
    }

    /// <summary>Unloads the script and takes back all that it has changed.</summary>
    public void Release()
    {
        if (fieldID == NoField) return;
        Data.Root.Remove(DataKey);
        GiveBack();
        EnableTimeline = true;
        table = null;
        fieldID = NoField;
        when = "";
        foreach (CreatureBehaviour member in Party.Members) member.Controller.SetRenderersLayer();
        SceneCreature.Clear();
        ScenarioCommand.RestoreCameras();
        End();
    }

    /// <summary>The screen is covered: what waited for that may happen.</summary>
    public void OnFadeInCutscene() => OnceList.Run(ref FadeInCutscene);

    protected override void OnCreated()
    {
        Instance = this;
        onCutscene.Bind(on => isCutscene = on);
    }

    protected override void OnDestroyed()
    {
        if (Instance != this) return;
        Data.Root.Remove(DataKey);
        Reset();
    }

    /// <summary>Loads the script of a field, if it is due, without running any of it.</summary>
    internal bool Prepare(string fieldID)
    {
        Release();
        ScenarioCommand.ReleaseTimeline();
        int id = BlackboardNet.HexToID(fieldID, 0);
        if (!Enabled || !IsDue(fieldID, id) || Read(fieldID) is not { } script) return false;
        Load(id, script);
        return true;
    }

    /// <summary>Puts what an earlier field has for a trigger in the place of this one's. All else stays.</summary>
    internal void Borrow(string fieldID, string when)
    {
        DictionaryObject script = new() { [when] = Part(Read(fieldID), when) };
        foreach ((string key, object? part) in table ?? []) script.TryAdd(key, part);
        Load(BlackboardNet.HexToID(fieldID, 0), script);
    }

    internal void Load(int id, DictionaryObject script)
    {
        Data.Root[DataKey] = table = script;
        SceneCreature.Clear();
        fieldID = id;
    }

    internal static void Reset()
    {
        Instance = null;
        OnEndSequence = null;
        SceneCreature.Reset();
        ScenarioCommand.Reset();
        ScenarioMove.Reset();
    }

    private static DictionaryObject? Read(string fieldID) =>
        Assets.Instance!.LoadData($"{Files}{fieldID}.json") as DictionaryObject;

    private static bool IsDue(string text, int id) => BlackboardNet.FieldMap(id) switch
    {
        BlackboardNet.Map.Dungeon => true,
        BlackboardNet.Map.Quest =>
            Player.User.List("퀘스트레벨").List(BlackboardNet.ChapterIndex(id)).Int(1) == BlackboardNet.FieldIndex(id),
        BlackboardNet.Map.Stage => Stages.Open == text,
        _ => false,
    };

    /// <summary>Gives the screen and the hero back to the player.</summary>
    private void GiveBack()
    {
        ScenarioCommand.ReleaseTimeline();
        FadeInCutscene = null;
        Cutscene = false;
        if (isCutscene) onCutscene.Raise(false);
        Playtime = true;
        if (Joystick.Instance is { } stick)
        {
            stick.AutoMove = true;
            stick.Enabled = true;
        }
    }

    // PERF: asked every frame, and HasFlag boxes until its caller is optimised.
    private bool Has(Flags flag) => (flags & flag) != 0;

    private void Set(Flags flag, bool on) => flags = on ? flags | flag : flags & ~flag;
}
