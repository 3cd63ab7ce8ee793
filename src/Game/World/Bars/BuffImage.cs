using Brix.IdleGame;
using Engine;

namespace Brix;

/// <summary>Knows the icons of the skills that buff.</summary>
public sealed class BuffImage : InitializeAsset
{
    /// <summary>The name of a skill, and the key of its picture.</summary>
    public readonly record struct Buff(string skill, string sprite);

    public static Dictionary<string, string> BuffImages { get; } = [];

    public Buff[] buffs { get; init; } = [];

    public static BuffImage Read(DictionaryReader settings) =>
        new() { buffs = [.. settings.Select(b => new Buff(b.Key, (string)b.Value!))] };

    /// <summary>None for a skill that shows no icon.</summary>
    public static Sprite? Find(SkillData skill) =>
        BuffImages.TryGetValue(skill.Name, out string? key) ? SpriteAtlasLoader.GetSprite(key) : null;

    public override void Initialize()
    {
        Reset();
        foreach (Buff buff in buffs) BuffImages.Add(buff.skill, buff.sprite);
    }

    internal static void Reset() => BuffImages.Clear();
}
