using Brix.IdleGame;
using Brix.Q5;

namespace Brix;

// A fighting partner's stats are worked out from a copy of his hero's, as those were at that moment.
public sealed partial class PartnerCharacter
{
    private DictionaryObject? playerProperties;

    /// <summary>The base stats of every owned partner, by name.</summary>
    public DictionaryObject characterProperties { get; } = [];

    /// <summary>The retention effects of all owned partners, summed.</summary>
    public DictionaryObject CurrentRetentionBuffs { get; private set; } = [];

    /// <summary>It has been given a hero, and so has base stats.</summary>
    public bool IsInitialized => playerProperties is not null;

    private DictionaryReader Document => user;

    /// <summary>Works out all base stats and the retention effects anew.</summary>
    /// <param name="playerProperties">The hero's living stats.</param>
    public void UpdateCharacters(DictionaryObject? playerProperties)
    {
        this.playerProperties = playerProperties;
        foreach (string name in Document.Dictionary("동료정보").Keys) UpdateBase(name);
        CurrentRetentionBuffs = Partner.MakeRetentionBuffs(user, characterProperties);
    }

    /// <summary>
    /// Works out one partner's base stats anew, and tells the retention effects of all without keeping them.
    /// </summary>
    public DictionaryObject UpdateCharacterBaseAndRetentionBuff(string character)
    {
        UpdateBase(character);
        return Partner.MakeRetentionBuffs(user, characterProperties);
    }

    /// <summary>Works out everything anew and hands it to those who fight. Their life stays as it is.</summary>
    public void UpdatePartnerProperties()
    {
        UpdateCharacters(playerProperties);
        DictionaryObject buff = Partner.RetentionBuffToPartnerBuff(CurrentRetentionBuffs);
        for (int slot = 0; slot < MaxSlot; slot++)
        {
            if (GetCreature(slot) is not { } creature) continue;
            creature.Controller.Properties.PutProperties(Copy(Base(creature.Object.Name), share: false));
            buffs[slot]?.Refill(buff);
        }
    }

    /// <summary>Fills a dictionary with a partner's base stats and what his formulas make of them.</summary>
    public DictionaryObject MakeFieldProperties(string name, DictionaryObject properties, PropertyController? detector)
    {
        properties.Clear();
        foreach ((string key, object? value) in Copy(Base(name), share: true)) properties[key] = value;
        return Manager.Instance.InitializeProperties(name, properties, detector);
    }

    // PERF: document and table rows are a hundred times the rest, so they are shared or left out.
    private static DictionaryObject Copy(DictionaryObject stats, bool share)
    {
        DictionaryObject copy = [];
        foreach ((string key, object? value) in stats)
        {
            if (key is not ("User" or "Table"))
                copy[key] = value is DictionaryObject nested ? Copy(nested, share) : value;
            else if (share) copy[key] = value;
        }
        return copy;
    }

    private ListReader Info(string name) => Document.Dictionary("동료정보").List(name);

    private DictionaryObject Base(string name) => characterProperties.Dictionary(name, false) ?? UpdateBase(name);

    private DictionaryObject UpdateBase(string name) =>
        Partner.MakeBaseProperties(name, Info(name), characterProperties.Dictionary(name, true), playerProperties);
}
