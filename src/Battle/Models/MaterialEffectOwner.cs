using Engine;

namespace Brix.IdleGame;

/// <summary>
/// Timed effects on the figures of a model: a flash, a dissolve, a fade-in and custom ones. Switching it off ends them
/// all. Custom effects count battle steps, for a slow ends with its tint; the others count frames.
/// </summary>
public sealed partial class MaterialEffectOwner : Component
{
    private Action<float>? _onCustomUpdate;
    private float? flashTime, dissolveTime;

    public MaterialEffect materialEffect { get; set; } = MaterialEffect.Default;
    public FigureRenderer?[] targets { get; set; } = [];

    /// <summary>One for each target that exists.</summary>
    public EffectRenderer[] effectMaterials { get; private set; } = [];

    /// <summary>Flashes once; a flash that is running is left to end.</summary>
    public void MatcapEffect()
    {
        if (flashTime is not null) return;
        flashTime = 0;
        foreach (EffectRenderer figure in effectMaterials) figure.SetMatcap();
    }

    /// <summary>Dissolves the figures, which then stay hidden.</summary>
    public void DissolveEffect()
    {
        if (dissolveTime is not null) return;
        dissolveTime = 0;
        foreach (EffectRenderer figure in effectMaterials) figure.SetDissolve();
    }

    /// <summary>Lets the figures appear, out of the colour of the flash if asked.</summary>
    public void AlphaFadeIn(float duration, int colorPropertyID, bool isMatcap)
    {
        foreach (EffectRenderer figure in effectMaterials) FadeIn(figure, duration, colorPropertyID, isMatcap);
    }

    /// <summary>
    /// Changes the figures for some seconds. The restore runs once: at that time, or when the effect is cut short.
    /// </summary>
    public void SetCustom(Action<EffectMaterial> onSetup, Action<EffectMaterial>? onRestore, float maxTime)
    {
        float time = 0;
        foreach (EffectRenderer figure in effectMaterials)
        {
            onSetup(figure.Material);
            figure.SetCustom(() => OnRestore(ref onRestore));
        }
        AddCustomAction(Wait);

        void Wait(float delta)
        {
            time += delta;
            if (time < maxTime) return;
            OnRestore(ref onRestore);
            RemoveCustomAction(Wait, useMatcap: false);
        }
    }

    public void AddCustomAction(Action<float> action)
    {
        if (_onCustomUpdate is null) BehaviourManager.AddEvent(BehaviourManager.Mode.PhysicsStep, OnCustomUpdate);
        _onCustomUpdate += action;
    }

    /// <summary>With the last action the custom effects end.</summary>
    public void RemoveCustomAction(Action<float> action, bool useMatcap)
    {
        _onCustomUpdate -= action;
        if (_onCustomUpdate is not null) return;
        BehaviourManager.RemoveEvent(BehaviourManager.Mode.PhysicsStep, OnCustomUpdate);
        foreach (EffectRenderer figure in effectMaterials)
        {
            figure.DisableCustom();
            if (useMatcap && flashTime is null) figure.DisableMatcap();
        }
    }

    public void OnCustomUpdate(float delta) => _onCustomUpdate?.Invoke(delta);

    /// <summary>Calls back for every figure and empties the callback, so that it runs once at most.</summary>
    public void OnRestore(ref Action<EffectMaterial>? onRestore)
    {
        if (onRestore is not { } restore) return;
        onRestore = null;
        foreach (EffectRenderer figure in effectMaterials)
        {
            restore(figure.Material);
            figure.Show();
        }
    }

    protected override void OnCreated() => effectMaterials =
        [.. targets.Where(target => target.Alive()).Select(target => new EffectRenderer(target!, materialEffect))];

    protected override void OnLateFrame(float delta)
    {
        if (flashTime is { } flashed) OnMatcapUpdate(flashed, delta);
        if (dissolveTime is { } dissolved) OnDissolveUpdate(dissolved, delta);
    }

    protected override void OnDisabled()
    {
        if (BehaviourManager.ApplicationQuit) return;
        if (_onCustomUpdate is not null)
            BehaviourManager.RemoveEvent(BehaviourManager.Mode.PhysicsStep, OnCustomUpdate);
        flashTime = null;
        dissolveTime = null;
        _onCustomUpdate = null;
        foreach (EffectRenderer figure in effectMaterials)
        {
            if (figure.renderer.Alive) figure.renderer.Enabled = true;
            figure.DisableAll();
        }
    }

    protected override void OnDestroyed() => effectMaterials = [];

    private void OnMatcapUpdate(float time, float delta)
    {
        Curve curve = materialEffect.matcapAnimation;
        flashTime = time > curve.Length ? null : time + delta;
        foreach (EffectRenderer figure in effectMaterials)
        {
            if (flashTime is not { } now) figure.DisableMatcap();
            else if (now <= curve.Length) figure.SetFloat(matcap: curve.At(now));
        }
    }

    private void OnDissolveUpdate(float time, float delta)
    {
        (_, Curve flash, Curve curve) = materialEffect;
        dissolveTime = time > curve.Length ? null : time + delta;
        foreach (EffectRenderer figure in effectMaterials)
        {
            if (dissolveTime is not { } now)
            {
                figure.DisableDissolve();
                figure.renderer.Enabled = false;
            }
            else if (now <= curve.Length)
            {
                figure.SetFloat(matcap: now <= flash.Length ? flash.At(now) : 0, dissolve: curve.At(now));
            }
        }
    }

    private void FadeIn(EffectRenderer figure, float duration, int colorPropertyID, bool isMatcap)
    {
        float time = 0;
        figure.SetCustom(() => figure.Material.SetAlpha(colorPropertyID, 1));
        if (isMatcap && flashTime is null) figure.SetMatcap();
        Show(0);
        AddCustomAction(Fade);

        void Fade(float delta)
        {
            time += delta;
            Show(time < duration ? time / duration : 1);
            if (time > duration) RemoveCustomAction(Fade, isMatcap);
        }

        void Show(float part)
        {
            figure.Material.SetAlpha(colorPropertyID, part);
            figure.SetFloat(matcap: isMatcap && flashTime is null ? 1 - part : null);
        }
    }
}
