using Engine;
using static Brix.BlackboardQ5.Property;

namespace Brix.IdleGame;

/// <summary>
/// The slows on one creature. They don't add up: its speeds from before the first come back after the last.
/// A speed that was worked out anew meanwhile, as at the end of a buff, counts as its own from then on.
/// </summary>
internal sealed class Slow : Component
{
    private const float TintStrength = .4f;

    private readonly Speed attack = new(공격속도), move = new(이동속도);
    private DictionaryObject? stats;
    private int running;

    public static Slow Of(CreatureBehaviour creature) => creature.Object.Get<Slow>() ?? creature.Object.Add<Slow>();

    /// <param name="factor">The share of its speeds that is left to it.</param>
    public void Begin(MaterialEffectOwner effects, BlizzardData look, double factor, float seconds)
    {
        DictionaryObject now = Object.Get<CreatureBehaviour>()!.Properties!;
        GiveBack();
        stats = now;
        attack.Lower(now, factor);
        move.Lower(now, factor);
        running++;
        bool ended = false;
        effects.SetCustom(Tint, material =>
        {
            if (!ended && --running == 0) GiveBack();
            ended = true;
            if (running == 0) material.Matcap = null;
        }, seconds);

        void Tint(EffectMaterial material)
        {
            material.Matcap = look.debuffMatcap.WithAlpha(TintStrength);
            material.MatcapAdd = look.debuffMatcapAdd;
        }
    }

    private void GiveBack()
    {
        if (stats is null) return;
        attack.GiveBack(stats);
        move.GiveBack(stats);
        stats = null;
    }

    private sealed class Speed(string key)
    {
        private double own, slowed;

        public void Lower(DictionaryObject stats, double factor)
        {
            own = stats.Double(key, 1);
            stats[key] = slowed = own * factor;
        }

        public void GiveBack(DictionaryObject stats)
        {
            if (stats.Double(key) == slowed) stats[key] = own;
        }
    }
}
