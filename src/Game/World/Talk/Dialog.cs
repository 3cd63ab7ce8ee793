using Brix.IdleGame;
using Engine;

namespace Brix;

/// <summary>
/// Lets the player's party talk. Each character has a file of its own over a default one; the hero speaks from the
/// default alone. Opponents keep silent, for they bear the same names.
/// </summary>
public sealed class Dialog : Component
{
    private readonly Dictionary<string, CharacterDialogue> characters = [];
    private CharacterDialogue? @default;

    public static Dialog? Instance { get; private set; }

    public string folder { get; set; } = "Assets/Data/Dialog";

    public CharacterDialogue Default => @default ??= Load(nameof(Default));

    public bool DisableRandomTalk
    {
        get => CharacterDialogue.DisableRandomTalk;
        set => CharacterDialogue.DisableRandomTalk = value;
    }

    public static void EnableTalk(CreatureBehaviour creature, bool enabled)
    {
        if (enabled) Instance?.EnableTalk(creature);
        else Instance?.DisableTalk(creature);
    }

    public void EnableTalk(CreatureBehaviour creature)
    {
        if (OfPlayer(creature)) GetAndLoad(creature.Object.Name).InitializeRandomTalk(creature);
    }

    /// <summary>Who is released has no team any more, so only his record tells him from an opponent.</summary>
    public void DisableTalk(CreatureBehaviour creature)
    {
        if (characters.TryGetValue(creature.Object.Name, out CharacterDialogue? dialogue)
            && (OfPlayer(creature) || dialogue.randomTarget == creature))
            dialogue.Dispose();
    }

    /// <summary>The hero says the line of an event.</summary>
    public void EventDialogue(string key, double rest = 0)
    {
        if (Player.Creature is { } hero) EventDialogue(hero, key, rest);
    }

    /// <param name="rest">Seconds for which he doesn't repeat a line, and rather says nothing.</param>
    public void EventDialogue(CreatureBehaviour creature, string key, double rest = 0)
    {
        string name = creature.Object.Name;
        if (Enabled && OfPlayer(creature) && !Talkbox.Talking(name)
            && characters.TryGetValue(name, out CharacterDialogue? dialogue))
            Talkbox.Say(creature, dialogue.Talk(key, rest));
    }

    /// <summary>The line of an event for whoever shows it himself; empty while the character is talking.</summary>
    public string EventString(string character, string key) =>
        Enabled && !Talkbox.Talking(character) ? GetAndLoad(character).Talk(key) : "";

    public CharacterDialogue GetAndLoad(string character)
    {
        if (characters.TryGetValue(character, out CharacterDialogue? known)) return known;
        if (character == Player.CharacterID) return characters[character] = Default;
        CharacterDialogue own = Load(character);
        own.FallBackOn(Default);
        return characters[character] = own;
    }

    protected override void OnCreated() => Instance = this;

    protected override void OnStarted()
    {
        EnableParty();
        Setup.Instance?.onChangeLanaguage += OnUpdateLanguage;
    }

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
        Setup.Instance?.onChangeLanaguage -= OnUpdateLanguage;
        Forget();
    }

    /// <summary>The creature of that name that fights on the player's side.</summary>
    internal static CreatureBehaviour? OnField(string name) =>
        SceneCreature.All.FirstOrDefault(creature =>
            creature.OnField && OfPlayer(creature) && creature.Object.Name == name);

    internal static void Reset()
    {
        Instance = null;
        CharacterDialogue.DisableRandomTalk = true;
    }

    private static bool OfPlayer(CreatureBehaviour creature) => creature.Team.team == BlackboardQ5.Layer.Player.team;

    private CharacterDialogue Load(string name) =>
        new(Assets.Instance!.LoadData($"{folder}/{name}.json") as DictionaryObject);

    private void OnUpdateLanguage()
    {
        Forget();
        EnableParty();
    }

    private void EnableParty()
    {
        foreach (CreatureBehaviour member in Party.Members) EnableTalk(member);
    }

    private void Forget()
    {
        foreach (CharacterDialogue dialogue in characters.Values) dialogue.Dispose();
        characters.Clear();
        @default?.Dispose();
        @default = null;
    }
}
