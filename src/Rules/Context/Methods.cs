namespace Brix.Server;

/// <summary>A game rule: reads the request from its context, changes the documents and gives a result.</summary>
public delegate object? Rule(ISocket socket);

/// <summary>The table of all rules by name. Every area registers its own; a name can be taken only once.</summary>
public readonly partial struct Methods
{
    public IDictionary<string, Rule> Funcs { get; }

    public Methods(IDictionary<string, Rule> funcs)
    {
        Funcs = funcs;
        foreach (IEnumerable<(string Name, Rule Rule)> area in Areas)
        {
            foreach ((string name, Rule rule) in area) funcs.Add(name, rule);
        }
    }

    private static IEnumerable<IEnumerable<(string Name, Rule Rule)>> Areas =>
    [
        BattleRules.All,
        ClearRules.All,
        DungeonRules.All,
        QuestPreformRules.All,
        ArenaRules.All,
        HeroRules.All,
        PartnerRules.All,
        SkillRules.All,
        ItemRules.All,
        ArtifactRules.All,
        SummonRules.All,
        SessionRules.All,
        GuideMissionRules.All,
        DayMissionRules.All,
        RechargeRules.All,
        ShopRules.All,
        SurpriseOfferRules.All,
        AdvertRules.All,
        ChestRules.All,
        LetterRules.All,
        OfflineRules.All,
        AchievementRules.All,
        RepeatMissionRules.All,
        SevenDayRules.All,
        PassRules.All,
        DayPassRules.All,
        AccountRules.All,
        VisitRules.All,
        FastForwardRules.All,
        SkillPresetRules.All,
        ForgingRules.All,
        CollectionRules.All,
        BuildingRules.All,
        FarmRules.All,
        TradeRules.All,
        Match3Rules.All,
    ];
}
