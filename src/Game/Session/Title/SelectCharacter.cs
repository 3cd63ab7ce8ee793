using Engine;

namespace Brix.Q5;

/// <summary>
/// The choice of the hero at the beginning: whoever is picked says a line, and the choice is sent once it is confirmed.
/// </summary>
public sealed class SelectCharacter : Component
{
    private DataSequence dialogueSequence;
    private DictionaryObject selectCharacters = [];
    private string select = "";
    private bool sent;

    /// <summary>Where the texts of this screen are.</summary>
    public required string dialogues { get; init; }

    public SceneEvent onLoadComplete { get; } = new();
    public SceneEvent<string> onText { get; } = new();
    public SceneEvent<string?> onDialogueA { get; } = new();
    public SceneEvent<string?> onDialogueB { get; } = new();
    public SceneEvent onNoChoiceConfirm { get; } = new();
    public SceneEvent onCharacterConfirm { get; } = new();

    /// <summary>"A" or "B", or the empty text before the first pick.</summary>
    public string Select
    {
        get => select;
        set
        {
            if (value == select) return;
            select = value;
            onText.Raise(selectCharacters.String(value, "")!);
            string? line = dialogueSequence.Next() as string;
            (value == "A" ? onDialogueA : onDialogueB).Raise(line);
        }
    }

    public void SelecteConfirm()
    {
        if (select.Length == 0)
        {
            Toast.Refuse(selectCharacters.String("선택 필요", "")!);
            onNoChoiceConfirm.Raise();
            return;
        }
        if (sent) return;
        sent = true;
        ApiGateway.Instance!.SendJson("SelectCharacter", Json.Serialize(select));
        onCharacterConfirm.Raise();
    }

    protected override void OnStarted()
    {
        FadeInOut.FadeIn("");
        var texts = Assets.Instance?.LoadData(dialogues) as DictionaryObject
            ?? throw new InvalidDataException($"The texts \"{dialogues}\" of the hero's choice are missing.");
        dialogueSequence = new(texts.List("Dialogues", true), DataSequence.Flag.Loop);
        selectCharacters = texts.Dictionary("선택창", true);
        onText.Raise(selectCharacters.String("설명", "")!);
    }
}
