using Brix.Core;
using Engine;

namespace Brix.UI;

/// <summary>
/// The screen of the partners: a cell for each, and the chosen one with his figure, level and growth. Who follows the
/// hero is only noted while it is open, and stored when it closes.
/// </summary>
public sealed partial class Partner : Component
{
    private const int GrowthRows = 3;

    private ItemFixed[] partners = [];
    private PartnerProperty[] properties = [];
    private bool started;

    public string[] ignoreCharacters { get; set; } = [];

    /// <summary>The blueprint of a cell, a toggle. Its count is the name, its grade the level.</summary>
    public required ItemFixed partner { get; init; }
    public required PartnerProperty property { get; init; }
    public required ModelBehaviour pivot { get; init; }
    public required Talkbox talkbox { get; init; }

    /// <summary>Who was shown when the screen stood in another language; empty if none was.</summary>
    public string chosenBefore { get; init; } = "";

    public SceneEvent<string> onSelectPartner { get; } = new();

    /// <summary>The id of the partner who is shown; empty before the first.</summary>
    public string character { get; private set; } = "";
    public IReadOnlyList<ItemFixed> Cells => partners;
    public bool Contracted => parterInfo.IsValid;

    /// <summary>His row in "Characters".</summary>
    public DictionaryReader table => characters.Dictionary(character);

    /// <summary>Level, points, experience and the three growths; invalid before the contract.</summary>
    public ListReader parterInfo => Owned.List(character);

    private static DictionaryReader characters => Tables.Of("Characters");
    private static DictionaryReader Owned => Player.User.Dictionary("동료정보");
    private static string Hero => Player.User.String("CreatureID", "")!;
    private ItemFixed Cell => CellOf(character)!;

    public void SelectedPartner(ItemFixed cell)
    {
        if (!started || cell.Object.Name == character) return;
        character = cell.Object.Name;
        cell.Object.Get<Toggle>()!.SetQuietly(true);
        talkbox.Close();
        ShowModel();
        onSelectPartner.Raise(character);
        ShowFollowers();
    }

    protected override void OnCreated()
    {
        string[] ids = [.. characters.Keys.Except([.. ignoreCharacters, Hero])];
        partners = partner.InstantiateSceneObjects(ids.Length, ids);
        foreach (ItemFixed cell in partners)
            cell.Icon = SpriteAtlasLoader.GetSprite("Icon/Character" + cell.Object.Name);
        WriteNames();
        properties = property.InstantiateSceneObjects(GrowthRows);
        lastCostume = Player.User.List("장착").String((int)Server.EquipIndex.코스튬, "")!;
        Setup.Instance?.onChangeLanaguage += WriteNames;
    }

    protected override void OnEnabled()
    {
        ReadChoice();
        ApiGateway.Instance?.onGoodbye.Add(OnGoodbye);
        if (started) OnStarted();
    }

    protected override void OnStarted()
    {
        // A cell may have been switched on from outside, between the opening and the start.
        ItemFixed shown = CellOf(character)
            ?? Array.Find(partners, cell => cell.Object.Get<Toggle>()!.IsOn)
            ?? CellOf(chosenBefore)
            ?? CellOf(initPartners[0])
            ?? partners[0];
        character = "";
        started = true;
        WriteLevels();
        TellFollowers();
        SelectedPartner(shown);
        UpdatedProperties();
        DataUpdateEvent.Add(OnProgress, "User", Experience);
        (awakenings = Conditions.Of(Rules.List("각성_조건"))).Listen(OnProgress);
    }

    protected override void OnDisabled()
    {
        ApiGateway.Instance?.onGoodbye.Remove(OnGoodbye);
        if (!started) return;
        DataUpdateEvent.Remove(OnProgress, "User", Experience);
        awakenings?.StopListening(OnProgress);
        if (BehaviourManager.ApplicationQuit || ApiGateway.Instance is null) return;
        StoreChoice();
        pivot.Release();
        talkbox.Release();
    }

    protected override void OnDestroyed() => Setup.Instance?.onChangeLanaguage -= WriteNames;

    private ItemFixed? CellOf(string id) => Array.Find(partners, cell => cell.Object.Name == id);

    private void WriteNames()
    {
        foreach (ItemFixed cell in partners) cell.SetText(characters.Dictionary(cell.Object.Name).String("이름", "")!);
    }

    private void WriteLevels() => Array.ForEach(partners, WriteLevel);

    private static void WriteLevel(ItemFixed cell) =>
        cell.SetGrade(Q5.Partner.TotalLv2GradeString(Q5.Partner.PartnerLV(cell.Object.Name), "\n", false));

    private void ShowModel()
    {
        pivot.Object.Name = character;
        pivot.SetPartner(character, Q5.Partner.PartnerLV(character));
    }

    private void Say(string key)
    {
        // A bubble that shows takes no other line.
        talkbox.Release();
        talkbox.Show(Dialog.Instance?.EventString(character, key) ?? "");
    }
}
