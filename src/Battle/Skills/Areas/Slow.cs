using Engine;
using static Brix.BlackboardQ5.Property;

namespace Brix.IdleGame;

/// <summary>The slows on one creature. They don't add up: its speeds from before the first come back after the last.</summary>
internal sealed class Slow : Component
{
    private const float TintStrength = .4f;

    private DictionaryObject? stats;
    private double attackSpeed, moveSpeed;
    private int running;

    public static Slow Of(CreatureBehaviour creature) => creature.Object.Get<Slow>() ?? creature.Object.Add<Slow>();

    /// <param name="factor">The share of its speeds that is left to it.</param>
    public void Begin(MaterialEffectOwner effects, BlizzardData look, double factor, float seconds)
    {
        DictionaryObject now = Object.Get<CreatureBehaviour>()!.Properties!;
        if (now != stats) (stats, attackSpeed, moveSpeed) = (now, now.Double(공격속도, 1), now.Double(이동속도, 1));
        (now[공격속도], now[이동속도]) = (attackSpeed * factor, moveSpeed * factor);
        running++;
        bool ended = false;
        effects.SetCustom(Tint, material =>
        {
            if (!ended) End();
            ended = true;
            if (running == 0) material.Matcap = null;
        }, seconds);

        void Tint(EffectMaterial material) =>
            (material.Matcap, material.MatcapAdd) = (look.debuffMatcap.WithAlpha(TintStrength), look.debuffMatcapAdd);
    }

    private void End()
    {
        if (--running > 0 || stats is null) return;
        (stats[공격속도], stats[이동속도]) = (attackSpeed, moveSpeed);
        stats = null;
    }
}
