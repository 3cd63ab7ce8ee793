using System.Numerics;

namespace Brix.IdleGame;

/// <summary>A projectile as a skill's record describes it.</summary>
public sealed record ProjectileRecipe(ProjectileRecipe.Motion Kind)
{
    public enum Motion { Homing, Linear, Time, Manaul, Shield, SwordSpirit, Twister, Group, Meteor }

    /// <summary>Before the chest of whoever fires.</summary>
    private static readonly Vector3 Muzzle = new(0, 1, .6f);

    public Projectile.Option Options { get; init; }

    /// <summary>Where it starts, seen from its owner or its group: to the right, up, ahead.</summary>
    public Vector3 From { get; init; }
    public float Speed { get; init; }
    public float Delay { get; init; }
    public float Duration { get; init; } = 1;

    /// <summary>A straight flight keeps its goal on the target.</summary>
    public bool Fallow { get; init; }

    /// <summary>A homing flight keeps its own course for long before it turns to its target.</summary>
    public bool Wide { get; init; }

    /// <summary>The radius of its hitbox; without one it hits its target only.</summary>
    public float Hit { get; init; }

    /// <summary>How far from its owner it circles him.</summary>
    public float Arm { get; init; }

    /// <summary>How high its flight is shown to rise.</summary>
    public float Arc { get; init; }

    /// <summary>Played when it is fired.</summary>
    public string? Sound { get; init; }
    public SkillPicture[] Pictures { get; init; } = [];

    /// <summary>Lies at its goal while it is on its way.</summary>
    public SkillPicture? Mark { get; init; }

    /// <summary>Shown at its goal when it arrives.</summary>
    public SkillPicture[] Landing { get; init; } = [];

    /// <summary>What a group spawns.</summary>
    public ProjectileRecipe[] Members { get; init; } = [];

    /// <summary>How many of each member a group has, fanned out.</summary>
    public int Count { get; init; } = 1;

    /// <summary>The radius within which a rain falls.</summary>
    public float Scatter { get; init; } = 2;

    public static ProjectileRecipe Read(DictionaryObject record) => Read(record, Muzzle);

    private static ProjectileRecipe Read(DictionaryObject record, Vector3 from) => new(record.Choice<Motion>("kind"))
    {
        Options = record.ConvertValue<ListObject>("options", null) is [_, ..] names
            ? Enum.Parse<Projectile.Option>(string.Join(',', names))
            : 0,
        From = record.ConvertValue<ListObject>("from", null) is { } at
            ? new(at.Float(0), at.Float(1), at.Float(2))
            : from,
        Speed = record.Float("speed"),
        Delay = record.Float("delay"),
        Duration = record.Float("duration", 1),
        Fallow = record.Bool("fallow"),
        Wide = record.Bool("wide"),
        Hit = record.Float("hit"),
        Arm = record.Float("arm"),
        Arc = record.Float("arc"),
        Sound = record.String("sound", null),
        Pictures = record.Each("pictures", SkillPicture.Read),
        Mark = record.One("mark", SkillPicture.Read),
        Landing = record.Each("landing", SkillPicture.Read),
        Members = record.Each("members", member => Read(member, Vector3.Zero)),
        Count = record.Int("count", 1),
        Scatter = record.Float("scatter", 2),
    };
}
