using Engine;

namespace Brix.UI;

/// <summary>Keeps the four buffs of adverts on the hero, in a layer of their own, for as long as each lasts.</summary>
public sealed class Buffs : Component
{
    private static readonly Type[] types = Enum.GetValues<Type>();
    private static readonly Wait second = new Wait.RealSeconds(1);

    private readonly Routine?[] endings = new Routine?[types.Length];
    private IdleGame.KeepData? buff;
    private int mask;
    private bool started;

    public enum Type { 골드, 경험치, 공격력, 생명력 }

    public readonly record struct Event(Type type, SceneEvent onEnable, SceneEvent onDisable);

    public static Buffs? Instance { get; private set; }

    public List<Event> events { get; init; } = [];

    public bool 골드 { get => IsBuff(Type.골드); set => SetBuff(Type.골드, value); }
    public bool 경험치 { get => IsBuff(Type.경험치); set => SetBuff(Type.경험치, value); }
    public bool 공격력 { get => IsBuff(Type.공격력); set => SetBuff(Type.공격력, value); }
    public bool 생명력 { get => IsBuff(Type.생명력); set => SetBuff(Type.생명력, value); }

    private PathWatch Watch => field ??= new(OnChanged);

    public bool IsBuff(Type type) => (mask & 1 << (int)type) != 0;

    public void SetBuff(Type type, bool value)
    {
        if (value == IsBuff(type)) return;
        mask ^= 1 << (int)type;
        Event told = events.Find(entry => entry.type == type && entry.onEnable is not null);
        (value ? told.onEnable : told.onDisable)?.Raise();
        Apply(type);
    }

    public void UpdateBuffs()
    {
        foreach (Type type in types) SetBuff(type, Lasts(type));
    }

    /// <summary>What a buff adds to its stat, as a share.</summary>
    internal static double Bonus(Type type) =>
        Tables.Of("Buffs").Dictionary($"{type}").Dictionary("능력치").Double($"버프_{type}");

    internal static void Reset() => Instance = null;

    protected override void OnCreated() => Instance = this;

    protected override void OnStarted()
    {
        started = true;
        OnEnabled();
    }

    protected override void OnEnabled()
    {
        if (!started) return;
        buff = IdleGame.KeepData.Create(Player.Controller!.Properties);
        foreach (Type type in types.Where(IsBuff)) Apply(type);
        Watch.Add(AdvertBuffs.Changes);
        UpdateBuffs();
    }

    protected override void OnDisabled()
    {
        Watch.Clear();
        if (Player.Controller.Alive()) buff?.Dispose();
        buff = null;
    }

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    private static bool Lasts(Type type) => Options.광고제거 || AdvertBuffs.Left(type.ToString()) > 0;

    private void OnChanged(object? update) => UpdateBuffs();

    private void Apply(Type type)
    {
        if (buff is null) return;
        buff.Update($"버프_{type}", IsBuff(type) ? Bonus(type) : 0.0);
        Stop(endings[(int)type]);
        if (IsBuff(type) && !Options.광고제거) endings[(int)type] = Run(SwitchOff(type));
    }

    private IEnumerator<Wait?> SwitchOff(Type type)
    {
        string name = type.ToString();
        while (Options.광고제거 || AdvertBuffs.Left(name) > 0) yield return second;
        endings[(int)type] = null;
        SetBuff(type, false);
    }
}
