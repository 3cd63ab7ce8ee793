using Engine;

namespace Brix.IdleGame;

public sealed partial class MaterialEffectOwner
{
    /// <summary>
    /// One figure under effects. It shows its effect material while any of them runs, and its own look otherwise.
    /// </summary>
    public sealed class EffectRenderer(FigureRenderer renderer, MaterialEffect asset)
    {
        private const int MatcapOn = 1, DissolveOn = 2;

        private int option;

        /// <summary>Run when the custom effects end.</summary>
        public event Action? onCustomDisable;

        public FigureRenderer renderer { get; } = renderer;
        public EffectMaterial Material { get; } = new();

        /// <summary>False while the figure has its own look.</summary>
        public bool ShowsEffects { get; private set; }

        public void SetMatcap() =>
            Begin(MatcapOn, static (material, start) => material.EffectMatcap = start, asset.matcapAnimation);

        public void SetDissolve() =>
            Begin(DissolveOn, static (material, start) => material.EffectDissolve = start, asset.dissolveAnimation);

        public void SetCustom(Action onDisable)
        {
            onCustomDisable += onDisable;
            ShowsEffects = true;
            Show();
        }

        /// <summary>Does nothing while the figure has its own look.</summary>
        public void SetFloat(float? matcap = null, float? dissolve = null)
        {
            if (!ShowsEffects) return;
            Material.EffectMatcap = matcap ?? Material.EffectMatcap;
            Material.EffectDissolve = dissolve ?? Material.EffectDissolve;
            Show();
        }

        public void DisableMatcap()
        {
            Material.EffectMatcap = 0;
            End(MatcapOn);
        }

        public void DisableDissolve()
        {
            Material.EffectDissolve = 0;
            End(DissolveOn);
        }

        public void DisableCustom()
        {
            Action? callbacks = onCustomDisable;
            onCustomDisable = null;
            callbacks?.Invoke();
            End(0);
        }

        public void DisableAll()
        {
            DisableMatcap();
            DisableDissolve();
            DisableCustom();
        }

        /// <summary>Gives the figure its own look back.</summary>
        public void SetShared()
        {
            if (!ShowsEffects) return;
            option = 0;
            ShowsEffects = false;
            renderer.Puppet.Color = Color.White;
            renderer.Puppet.Flash = Color.Clear;
            renderer.Puppet.Dissolve = 0;
        }

        /// <summary>Carries changes of the material to the figure.</summary>
        internal void Show()
        {
            if (ShowsEffects) Material.Apply(renderer.Puppet, asset.matcap);
        }

        private void Begin(int effect, Action<EffectMaterial, float> set, Curve curve)
        {
            option |= effect;
            ShowsEffects = true;
            set(Material, curve.At(0));
            Show();
        }

        private void End(int effect)
        {
            option &= ~effect;
            if (option == 0 && onCustomDisable is null) SetShared();
            else Show();
        }
    }
}
