using System.Numerics;
using Brix.IdleGame;
using Brix.Q5;
using Engine;

namespace Brix;

/// <summary>
/// A boss's entrance: all on the field hold still while his model walks in from the right and shows itself.
/// Its object is active for the length of the show. Only a field further on than the last such one has it.
/// </summary>
public sealed class BossScene : Component
{
    private const int Opening = 0, Closing = 1;

    /// <summary>The moment of the cast at which the show is over.</summary>
    private const string CastEnd = "Attacked";

    private readonly List<SceneObject> asyncs = new(3);
    private Model? bossModel;
    private CreatureBehaviour? comer;
    private string lastField = Stages.First, met = "";

    /// <summary>Where the model stands; it walks along this one's z axis.</summary>
    public required Transform boss { get; init; }
    public required TransitionPlay transitionPlay { get; init; }

    public string bossName { get; private set; } = "BossDefault";
    public float bossSpeed { get; private set; } = 1;
    public float bossRadius { get; private set; } = 1;

    /// <summary>Seconds for which the model walks.</summary>
    public float moveTime { get; set; } = 1;
    public bool DisableBoss { get; set; }

    /// <summary>Raised with true when the show begins, with false when it is over.</summary>
    public SceneEvent<bool> onShown { get; } = new();

    /// <summary>Raised when the model has arrived and begins its cast.</summary>
    public SceneEvent onCast { get; } = new();

    /// <summary>
    /// Raised when the party meets a boss again who has had his entrance; not each time that it beats him in a row.
    /// </summary>
    public SceneEvent onReturned { get; } = new();

    /// <summary>Whether he fell to what was under way when all began to hold still.</summary>
    public bool HasFallen => comer is not null && !Field.Instance!.Monsters.Contains(comer);

    /// <summary>Where the walk ends.</summary>
    public Vector3 Arrival => new(bossRadius * 2, 0, 0);

    public void CheckFieldBoss()
    {
        Field field = Field.Instance!;
        if (met != field.FieldID) met = "";
        if (DisableBoss || met.Length > 0) return;
        if (field.BattleField.Dictionary("설정", false).String("보스", "") is not { Length: > 0 } name) return;
        if (field.Monsters.FirstOrDefault(m =>
            m.Object.Name.StartsWith(name, StringComparison.Ordinal)) is not { } found)
            return;
        met = field.FieldID;
        if (string.CompareOrdinal(lastField, met) >= 0)
        {
            onReturned.Raise();
            return;
        }
        lastField = met;
        comer = found;
        Show(name, found.Data.speed, found.Data.radius);
    }

    public void Show(string bossName, float bossSpeed, float bossRadius)
    {
        this.bossName = bossName;
        this.bossSpeed = bossSpeed;
        this.bossRadius = bossRadius;
        Object.Active = true;
    }

    public void LoadModels() => asyncs.Add(Manager.Instance.Bosses[bossName].model.Instantiate(boss.Object));

    public void LoadCharacter(string id, SceneObject parent)
    {
        parent.Name = id;
        asyncs.Add(Manager.Instance.Characters[id].model.Instantiate(parent));
    }

    public void OnStart() => bossModel = InitializeModel(asyncs[0]);

    public void OnBossShow() => Run(BossShow());

    public void OnCastEnd() => transitionPlay.Play(Closing);

    public static Model InitializeModel(SceneObject go)
    {
        Model model = go.Get<Model>() ?? go.Add<Model>();
        go.Transform.LocalPosition = Vector3.Zero;
        go.Transform.LocalRotation = Quaternion.Identity;
        foreach (Renderer renderer in model.Renderers) renderer.Object.Layer = BlackboardQ5.Layer.Bossscene;
        return model;
    }

    protected override void OnEnabled()
    {
        boss.Position = Arrival + Vector3.UnitX * bossSpeed * moveTime;
        boss.EulerAngles = new(0, -90, 0);
        TellTheLiving(BlackboardQ5.Event.홀드);
        transitionPlay.Play(Opening);
        onShown.Raise(true);
    }

    protected override void OnDisabled()
    {
        if (BehaviourManager.ApplicationQuit) return;
        TellTheLiving(BlackboardQ5.Event.시작);
        foreach (SceneObject model in asyncs) model.Destroy();
        asyncs.Clear();
        bossModel = null;
        comer = null;
        onShown.Raise(false);
    }

    /// <summary>
    /// Whoever a scene has taken off the field stays off it. A partner who has just come isn't on it yet.
    /// </summary>
    private static void TellTheLiving(string name)
    {
        foreach (CreatureBehaviour creature in SceneCreature.All.Where(creature => creature.OnField)
            .Union(Party.Members).Where(creature => creature is { Alive: true, IsDead: false }).ToArray())
            creature.Controller.Transition(name);
    }

    private IEnumerator<Wait?> BossShow()
    {
        IAnimation animation = bossModel!.Object.GetBelow<IAnimation>()!;
        animation.Play(Clips.Move);
        for (float left = moveTime; left > 0; left -= Clock.Delta)
        {
            yield return null;
            bossModel.Transform.LocalPosition += Vector3.UnitZ * bossSpeed * Clock.Delta;
        }
        animation.AddEventAction(new AnimationAction(CastEnd, OnCastEnd));
        animation.Play(Clips.Cast);
        onCast.Raise();
    }
}
