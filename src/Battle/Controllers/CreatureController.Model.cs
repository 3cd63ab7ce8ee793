using System.Numerics;
using Engine;

namespace Brix.IdleGame;

// Where the fight meets what is seen: the model, its clips and their moments.
public partial class CreatureController
{
    /// <summary>The moments of clips that drive the creature.</summary>
    [Flags]
    public enum BindEvent
    {
        Impact = 16,
        Attacked = 128,
        Impacted = 256,
        Dead = 4096,
    }

    /// <summary>Set it before the first model is given.</summary>
    public BindEvent animationEvent { get; set; } = BindEvent.Impact | BindEvent.Attacked | BindEvent.Dead;

    public CameraPulse? cameraPulse { get; set; }
    public IAnimation? PlayAnimation { get; set; }
    public MaterialEffectOwner? MaterialEffect { get; private set; }

    public AnimationAction[] BindEvents => field ??=
    [
        .. Enum.GetValues<BindEvent>().Where(moment => animationEvent.HasFlag(moment)).Select(moment =>
            new AnimationAction(moment.ToString(), moment switch
            {
                BindEvent.Impact => Impact,
                BindEvent.Attacked => Attacked,
                BindEvent.Impacted => Impacted,
                _ => Creature.Release,
            })),
    ];

    /// <summary>The model that it had is left standing without a parent.</summary>
    public Model? Model
    {
        get => field.OrNull();
        set
        {
            if (field == value) return;
            if (field is not null) Creature.RemoveModel(field.Transform);
            if (field.Alive()) field.Object.SetParent(null, keepWorld: true);
            PlayAnimation?.RemoveEventAction(BindEvents);
            PlayAnimation = null;
            MaterialEffect = null;
            field = value;
            if (value is null) return;

            value.Object.SetParent(Object, keepWorld: false);
            value.Transform.LocalPosition = Vector3.Zero;
            SetRenderersLayer();
            Creature.AddModel(value.Transform);
            HandOutSockets();
            PlayAnimation = value.Object.GetBelow<IAnimation>(inactive: true);
            PlayAnimation?.AddEventAction(BindEvents);
            MaterialEffect = value.Object.GetBelow<MaterialEffectOwner>(inactive: true);
        }
    }

    public float MoveAnimationSpeed
    {
        get => PlayAnimation?.GetSpeed(Clips.Move) ?? 1;
        set => PlayAnimation?.Speed(Clips.Move, value);
    }

    public float AttackAnimationSpeed
    {
        get => PlayAnimation?.GetSpeed(Clips.Attack) ?? 1;
        set => PlayAnimation?.Speed(Clips.Attack, value);
    }

    /// <param name="layer">-1 is the layer of the creature's team.</param>
    public void SetRenderersLayer(int layer = -1)
    {
        foreach (Renderer renderer in Model?.Renderers ?? [])
            renderer.Object.Layer = layer == -1 ? Creature.Team.layer : layer;
    }

    /// <summary>Plays one of the <see cref="Clips"/>.</summary>
    public void Animation(int index) => PlayAnimation?.Play(index);

    public void ShowEquipment(string part, bool show) => Model?.Show(part, show);

    public bool IsValidEquipment(string part) => Model?.IsShow(part) ?? false;

    public void MatcapEffect() => MaterialEffect?.MatcapEffect();

    public void DissolveEffect() => MaterialEffect?.DissolveEffect();

    public void Pulse(int index) => cameraPulse?.Pulse(index);

    /// <summary>Clips may ask for it, but nobody is knocked back in this game.</summary>
    public void Knockback(int index) { }

    public void DialogEvent(string eventName) => BattleHost.EventDialogue?.Invoke(Creature, eventName);

    private void HandOutSockets()
    {
        if (Model is null) return;
        var sockets = Model.KeySockets.ToDictionary(socket => socket.Key, socket => socket.Value.Object);
        foreach (IBrixObjectSpawn spawner in Object.GetAll<IBrixObjectSpawn>())
            spawner.OnUpdateParentTrasnform(sockets);
    }
}
