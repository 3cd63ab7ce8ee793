using System.Numerics;
using Brix;
using Brix.Kit;
using Engine;

namespace Gallery.Entries;

/// <summary>Every field with heroes and monsters in the middle of a blow.</summary>
public sealed class FieldFights : IEntries
{
    internal static FieldFight Meadow { get; } = new("meadow", "2-7", "hero_sleepy", [], ["archer", "healer"], ["dew", "mushroom", "pebble"]);

    public IEnumerable<IEntry> All =>
    [
        Meadow,
        new FieldFight("autumn", "3-2", "hero_boat", [], ["archer", "beekeeper"], ["chestnut", "scarecrow", "mushroom"]),
        new FieldFight("snow", "4-3", "hero_sleepy", ["weapon_icicle", "cloak_night"], ["scholar", "guardian"], ["snowbunny", "owl", "pebble"]),
        new FieldFight("mine", "5-1", "hero_boat", [], ["scholar", "healer"], ["lampmoth", "umbrella", "snail"]),
        new FieldFight("cave", "수정 동굴", "hero_sleepy", ["weapon_hammer", "shield_lid", "hat_candle", "costume_moon"], ["guardian", "beekeeper"], ["pebble", "lampmoth", "snail"]),
        new FieldFight("castle", "성안 홀", "hero_sleepy", ["weapon_iron", "shield_star", "hat_gat", "costume_feast"], ["guardian", "healer"], ["lanterneater"]),
    ];
}

/// <summary>One field with its cast: the hero strikes the first of the monsters again and again.</summary>
public sealed class FieldFight(string theme, string plate, string hero, string[] gear, string[] partners, string[] monsters) : IEntry
{
    private static readonly Vector3 heroPlace = new(-.84f, 0, -.9f);
    private static readonly Vector3[] partnerPlaces = [new(-3.22f, 0, 1.74f), new(-4.05f, 0, -1.54f)];
    private static readonly Vector3[] monsterPlaces = [new(1.71f, 0, -.76f), new(4, 0, .3f), new(3.02f, 0, -2.82f)];
    private static readonly Vector3 bossPlace = new(2.9f, 0, -1.2f);
    private static readonly float[] life = [.12f, .6f, .75f];

    public string Name => "field " + theme;
    public (int Width, int Height) Size => (1080, 1300);
    public float At => .23f;

    public void Build(SceneObject canvas) => Build(Free);

    /// <summary>Composes the fight in a part of the window.</summary>
    internal void Build(Func<Rect> free)
    {
        SceneObject ground = Diorama.Build(theme);
        Cast.Name(ground, plate);

        FigureRenderer striker = Cast.Add(hero, heroPlace);
        striker.Ring = true;
        striker.Life.Value = .9f;
        foreach (string piece in gear) striker.Puppet.Wear(piece);
        for (int i = 0; i < partners.Length; i++) Cast.Add(partners[i], partnerPlaces[i], i * .4f).Life.Value = i == 0 ? .94f : 1;
        // A boss needs the room of two.
        FigureRenderer[] struck = [.. monsters.Select((m, i) => Cast.Add(m, monsters.Length == 1 ? bossPlace : monsterPlaces[i], i * .3f))];
        for (int i = 0; i < struck.Length; i++) struck[i].Life.Value = life[i];

        Drop("bag", new(-1.37f, 0, -4.2f));
        Drop("coin", new(-1.08f, 0, -4.5f));
        Drop("coin", new(-.7f, 0, -4.05f));
        new SceneObject("Skirmish").Add<Skirmish>(s => (s.Striker, s.Struck) = (striker, struck[0]));
        new SceneObject("Camera") { Tag = "MainCamera" }.Add<FieldCamera>(c => c.Free = free);
    }

    private static void Drop(string effect, Vector3 at) =>
        new SceneObject(effect).Add<EffectRenderer>(e => (e.Effect, e.Frame, e.Scale, e.SortingOrder) = (effect, 0, .65f, 1)).Transform.LocalPosition = at;

    /// <summary>As in the pictures to aim at: the diorama a little below the middle.</summary>
    internal static Rect Free()
    {
        float scale = MathF.Min(Screen.Width / 1080f, Screen.Height / 1300f);
        return new((Screen.Width - 1080 * scale) / 2, 133 * scale, 1080 * scale, 900 * scale);
    }
}
