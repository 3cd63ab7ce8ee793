using System.Numerics;
using Engine;

namespace Brix.IdleGame;

/// <summary>
/// What a skill is, for every creature that has it: the formulas of its values, those that it applies to whom it hits,
/// and the effects that appear there.
/// </summary>
public abstract class SkillData
{
    [Flags]
    public enum Flag
    {
        Passive = 16,
        Buff = 32,
    }

    [Flags]
    public enum EffectFlag
    {
        /// <summary>Where the hit comes from, not in the middle of the creature.</summary>
        오너_위치 = 4,

        /// <summary>As high as the creature is tall.</summary>
        타겟_크리처_높이 = 16,
    }

    /// <summary>Something to see on a creature that is hit.</summary>
    public readonly record struct Effect(AssetReference asset, EffectFlag flag = 0)
    {
        public void Spawn(Transform owner, CreatureBehaviour target)
        {
            Vector3 position = (flag & EffectFlag.오너_위치) != 0 ? owner.Position : target.Centre();
            if ((flag & EffectFlag.타겟_크리처_높이) != 0) position.Y = target.Data.height;
            // A creature's own object is never turned: its facing counts.
            Quaternion rotation = owner.Object.Get<CreatureBehaviour>()?.Rotation ?? owner.Rotation;
            BrixPoolManager.Spawn(target.Controller, asset, target.Object, position, rotation);
        }
    }

    private int intializeCount;

    public string Name { get; set; } = "";
    public Flag flag { get; set; }

    /// <summary>The path of the formulas of its values.</summary>
    public DataReference properties { get; set; }

    /// <summary>The path of the formula, or the formulas, of a hit.</summary>
    public DataReference action { get; set; }

    /// <summary>The player may use it however far away the opponents are.</summary>
    public bool NonTarget { get; set; }

    public List<Effect> hitEffects { get; set; } = [];

    public SkillLook Look { get; set; } = new();

    /// <summary>The formulas of a hit, while anybody has initialised the skill.</summary>
    public ListObject Operations { get; } = [];

    /// <summary>The class of the component that plays it.</summary>
    public abstract Type BehaviourType { get; }

    protected DataOperations propertiesOperations { get; private set; } = new(null!, null!, []);

    /// <summary>Reads the formulas from the tables, for its first owner only.</summary>
    public virtual void Initialize()
    {
        if (++intializeCount > 1) return;
        propertiesOperations = new(null!, null!, (properties.Value as ListObject)?.ConvertArray<DataOperation>() ?? []);
        object? hit = action.Value;
        foreach (object? formula in hit as ListObject ?? [hit])
            if (formula is DataOperation) Operations.Add(formula);
    }

    public void Release()
    {
        if (--intializeCount <= 0) Operations.Clear();
    }

    /// <summary>Works out the skill's values for an owner, in place of what the dictionary held.</summary>
    public DictionaryObject MakeProperties(Func<string, object?, object?> parameters, DictionaryObject? properties)
    {
        (properties ??= []).Clear();
        propertiesOperations.Evaluation(parameters, properties);
        return properties;
    }

    /// <summary>Spawns the hit effects on a creature.</summary>
    public void ShowHit(Transform from, CreatureBehaviour target)
    {
        foreach (Effect effect in hitEffects) effect.Spawn(from, target);
    }

    /// <summary>Gives a creature's blueprint this skill, switched off.</summary>
    /// <param name="facing">The child that turns with the creature.</param>
    public SkillBehaviour AddTo(SceneObject creature, SceneObject facing) =>
        new SkillTemplate(this, creature, facing).Build();

    /// <summary>Takes its settings from its record. Kinds add their own.</summary>
    protected internal virtual void Read(DictionaryObject record)
    {
        Name = record.String("name", "")!;
        flag = (Flag)record.Int("flag");
        NonTarget = record.Bool("nonTarget");
        properties = DataReference.Parse(record.String("properties", null));
        action = DataReference.Parse(record.String("action", null));
        hitEffects = [.. record.Each("hitEffects", ReadEffect)];
        Look = SkillLook.Read(record);
    }

    private static Effect ReadEffect(DictionaryObject record) => new(
        SkillPicture.Read(record).Asset,
        (record.Bool("atOwner") ? EffectFlag.오너_위치 : 0) | (record.Bool("atTop") ? EffectFlag.타겟_크리처_높이 : 0));
}
