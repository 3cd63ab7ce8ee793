using System.Numerics;
using Brix.IdleGame;
using Engine;

namespace Brix;

/// <summary>
/// A hero built over a user's document: the player's, an opponent's, or the one behind a profile.
/// It is made, spawned, restored after every field, and disposed with its creature; after that a new one is needed.
/// </summary>
public sealed partial class PlayerCharacter : IDisposable
{
    private string? fieldName;

    public PlayerCharacter(DictionaryObject user, PartnerCharacter partner)
    {
        this.user = user;
        this.partner = partner;
        properties = new(new() { ["Table"] = Player.Table, ["User"] = user });
        propertiesEquipments = KeepData.Create(properties);
        propertiesPartnerBuff = KeepData.Create(properties);
        promotionBuff = KeepData.Create(properties);
        collectionBuff = KeepData.Create(properties);
        fiefdomBuff = KeepData.Create(properties);
        abilities = KeepData.Create(properties);
        customBuff = KeepData.Create(properties);
        partner.UpdateCharacters(Properties);
    }

    public DictionaryObject user { get; }
    public PartnerCharacter partner { get; }
    public PlayerSkill skill { get; } = new();

    /// <summary>None before the spawn and after the end.</summary>
    public CreatureController? controller { get; private set; }
    public PropertyController properties { get; private set; }

    /// <summary>Where he was spawned, and how turned, in degrees.</summary>
    public Vector3 position { get; private set; }
    public Vector3 rotation { get; private set; }

    public DictionaryObject Properties => properties.Data;
    public CreatureBehaviour? Creature => controller.OrNull()?.Creature;

    /// <summary>Until it is disposed.</summary>
    public bool IsInitialized { get; private set; } = true;

    /// <summary>The id of the costume that he wears. It is ignored while he has no creature.</summary>
    public string Costume
    {
        get;
        set
        {
            if (controller?.Model is not { } model || value == field) return;
            Player.WearCostume(model, field = value);
        }
    } = "";

    /// <summary>The id of the helmet that he wears. It is ignored while he has no creature.</summary>
    public string Helmet
    {
        get;
        set
        {
            if (controller?.Model is not { } model || value == field) return;
            Player.WearHelmet(model, field = value);
        }
    } = "";

    private static string CreatureName => Player.Instance.table.Name;
    private bool IsThePlayers => user == Data.Root.Dictionary("User", false);

    /// <param name="fieldName">The name of his stats in "Field"; with an empty one they are not shown there.</param>
    /// <param name="rotation">Euler angles in degrees.</param>
    public void Spawn(string fieldName, TeamLayer team, Vector3 position, Vector3 rotation)
    {
        if (!IsInitialized || controller is not null)
            throw new InvalidOperationException("A hero is spawned only once: build a new one over the same document.");
        this.fieldName = fieldName;
        this.position = position;
        this.rotation = rotation;

        CreatureBehaviour creature =
            Q5.Manager.Instance.Spawn(CreatureName, team, null, position, Rotations.Euler(rotation))!;
        Scenes.KeepAcrossScenes(creature.Object);
        creature.Object.Name = user.String("CreatureID", "")!;
        creature.onRelease.Add(Dispose);
        controller = creature.Controller;
        TakeFigure(creature);
        Properties.Publish(fieldName);
        // Skills and movement read the stats at the moment they are handed over.
        UpdateData();
        controller.Properties = properties;
        skill.Initialize(Player.Instance.basicSkill.Name, creature, Preset());
    }

    /// <summary>Puts him back where he began: alive, whole, and waiting for "시작".</summary>
    public void Restore()
    {
        if (Creature is not { } creature) return;
        Rebuild();
        creature.Restore(Properties);
        creature.FSM?.Transition(BlackboardQ5.Event.홀드);
        creature.Angles = rotation;
        creature.Controller.SetPosition(position);
    }

    public void Dispose()
    {
        if (!IsInitialized) return;
        IsInitialized = false;
        Creature?.Release();
        controller = null;
        Properties.Withdraw(fieldName);
        properties = new([]);
        foreach (KeepData layer in Layers) layer.Dispose();
    }

    private void TakeFigure(CreatureBehaviour creature)
    {
        string figure = Player.Figure(creature.Object.Name);
        if (creature.Controller.Model?.Puppet.Data.Name != figure)
            new Q5.Character(Player.Instance.table, Q5.Manager.Instance.ModelOf(figure)).SetModel(creature);
        Model model = creature.Controller.Model!;
        model.Object.GetBelow<FigureRenderer>()!.Ring = IsThePlayers;
        Player.WearNoCloak(model);
    }

    /// <summary>An opponent fights with the preset that he has chosen himself.</summary>
    private ListReader Preset()
    {
        ListReader presets = user.List("스킬슬롯", false);
        int chosen = IsThePlayers ? Options.스킬프리셋 : user.Int("스테이지_스킬프리셋");
        return presets.Count > 0 ? presets.List(Math.Clamp(chosen, 0, presets.Count - 1)) : default;
    }
}
