using Engine;

namespace Brix.UI;

// The two who follow the hero.
public sealed partial class Partner
{
    private const int Slots = PartnerCharacter.MaxSlot;

    /// <summary>The pair as it is stored, and as the player has chosen it since.</summary>
    private string[] initPartners = [], lastPartners = [];
    private string lastCostume = "";

    /// <summary>One for each slot.</summary>
    public Toggle[] fallows { get; set; } = [];

    /// <summary>One for each slot, with the id of who is in it.</summary>
    public SceneEvent<string>[] onFallow { get; } = [new(), new()];
    public SceneEvent<string> onNoContract { get; } = new();
    public SceneEvent onChangedData { get; } = new();

    private bool IsNewChoice => !lastPartners.SequenceEqual(initPartners);

    /// <summary>The slot for which a partner is chosen; −1 for none.</summary>
    public int SlotOf(string id) => Array.IndexOf(lastPartners, id);

    /// <summary>Puts the shown partner into a slot. When he comes from the other one, the two change places.</summary>
    public void Follow(int slot)
    {
        if (lastPartners[slot] == character) return;
        int other = 1 - slot;
        if (lastPartners[other] == character) lastPartners[other] = lastPartners[slot];
        lastPartners[slot] = character;
        ShowFollowers();
        TellFollowers();
        Say("선택");
    }

    public void Costume(bool costume)
    {
        if (costume == (lastCostume == character)) return;
        lastCostume = costume ? character : Hero;
        if (costume) Say("코스튬");
    }

    /// <summary>Stores the pair, if it is a new one, and sends it onto the field.</summary>
    public void StoreChoice()
    {
        if (!IsNewChoice) return;
        bool exchanged = lastPartners[0] == initPartners[1] && lastPartners[1] == initPartners[0];
        bool stored = SendChoice();
        ReadChoice();
        if (!stored) return;
        if (exchanged)
        {
            Q5.Partner.Character?.SwitchingPartner();
            return;
        }
        for (int slot = 0; slot < Slots; slot++) Respawn(slot);
        Player.Character?.UpdateData();
        onChangedData.Raise();
    }

    private static string Stored(int slot) => Player.User.List("동료선택").String(slot, "") ?? "";

    private static void Respawn(int slot)
    {
        Q5.Partner.Character?.ChangedPartner(slot);
        Q5.Field.Instance?.AddCreature(Q5.Partner.Character?.GetCreature(slot), "", extra: false);
    }

    // The rule takes no empty slot.
    private bool SendChoice() =>
        !lastPartners.Contains("") && Press.Enqueue("PartnerSelect", new ListObject(lastPartners));

    private void OnGoodbye()
    {
        if (IsNewChoice) SendChoice();
    }

    private void ReadChoice()
    {
        initPartners = [Stored(0), Stored(1)];
        lastPartners = [Stored(0), Stored(1)];
    }

    /// <summary>A contract fills the second slot when that is empty.</summary>
    private void JoinIfPlaced()
    {
        if (Stored(1) != character)
        {
            Toast.Show(Words.Of("동료/자리고르기"));
            return;
        }
        initPartners[1] = character;
        Follow(1);
        Respawn(1);
    }

    private void TellFollowers()
    {
        for (int slot = 0; slot < Slots; slot++) onFallow[slot].Raise(lastPartners[slot]);
    }

    private void ShowFollowers()
    {
        ShowFollower(0, Contracted);
        ShowFollower(1, Contracted && lastPartners[1].Length > 0);
        if (!Contracted) onNoContract.Raise(character);
    }

    private void ShowFollower(int slot, bool visible)
    {
        Toggle toggle = fallows[slot];
        toggle.Object.Active = visible;
        toggle.SetQuietly(visible && lastPartners[slot] == character);
        toggle.Interactable = !toggle.IsOn && (slot == 0 || Owned.Count > 1);
    }
}
