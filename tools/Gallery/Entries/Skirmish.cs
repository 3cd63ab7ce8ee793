using System.Numerics;
using Brix.Kit;
using Engine;

namespace Gallery.Entries;

/// <summary>Lets one figure strike another again and again, with all that belongs to a blow: slash, flash, numbers.</summary>
public sealed class Skirmish : Component
{
    private EffectRenderer slash = null!;
    private FloatingNumbers numbers = null!;

    public FigureRenderer Striker { get; set; } = null!;
    public FigureRenderer Struck { get; set; } = null!;

    protected override void OnStarted()
    {
        slash = new SceneObject("Slash", Object).Add<EffectRenderer>(e => (e.Effect, e.SortingOrder) = ("slash", 10));
        slash.Enabled = false;
        numbers = new SceneObject("Numbers", Object).Add<FloatingNumbers>(n => n.SortingOrder = 200);
        Striker.Puppet.Moment.Bind(moment => { if (moment == "Impact") Hit(); });
        Run(Strike());
    }

    private IEnumerator<Wait?> Strike()
    {
        while (true)
        {
            Striker.Puppet.Play("attack", then: "idle");
            yield return new Wait.Seconds(1.4f);
        }
    }

    private void Hit()
    {
        slash.Transform.Position = Struck.Socket("chest") - Vector3.UnitX * .8f;
        slash.Play();
        Struck.Puppet.Play("hurt", then: "idle");
        numbers.Show("731,408B", Struck.Socket("top") + new Vector3(0, .5f, 0), Number(Look.Damage.Crit));
        numbers.Show("+8,120A", Striker.Socket("top") + new Vector3(-.6f, .6f, 0), Number(Look.Damage.Heal));
    }

    private static TextStyle Number(LookNumber look) => Letters.Style(TextKind.Number) with
    {
        Size = look.Size,
        Color = look.Color,
        Outline = Look.Damage.Outline,
        OutlineColor = Look.Damage.OutlineColor,
    };
}
