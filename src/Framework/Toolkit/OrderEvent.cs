using Engine;

namespace Brix;

/// <summary>
/// Of all enabled components of one class only the one with the highest order is in force.
/// Each class has a list of its own, derived classes too.
/// </summary>
public abstract class OrderEvent : Component
{
    public static Dictionary<Type, List<OrderEvent>> Dictionary { get; } = [];

    /// <summary>A change counts from the next enabling on.</summary>
    public int order { get; set; }
    public SceneEvent onTopOrder { get; } = new();
    public SceneEvent onReleaseOrder { get; } = new();

    /// <summary>The enabled components of this class, the one in force last.</summary>
    public List<OrderEvent> List
    {
        get
        {
            if (!Dictionary.TryGetValue(GetType(), out List<OrderEvent>? list)) Dictionary.Add(GetType(), list = []);
            return list;
        }
    }

    public bool IsTop => List is [.., var top] && top == this;

    /// <summary>The first enabled component of exactly that class with that order.</summary>
    public static T? Find<T>(int order) where T : OrderEvent =>
        Dictionary.TryGetValue(typeof(T), out List<OrderEvent>? list) ? (T?)list.Find(o => o.order == order) : null;

    public virtual void OnTopOrder() => onTopOrder.Raise();
    public virtual void OnReleaseOrder() => onReleaseOrder.Raise();

    protected override void OnEnabled()
    {
        List<OrderEvent> list = List;
        OrderEvent? before = list.LastOrDefault();
        list.Add(this);
        list.Sort(static (a, b) => a.order.CompareTo(b.order));
        PassOn(before, list);
    }

    protected override void OnDisabled()
    {
        List<OrderEvent> list = List;
        OrderEvent? before = list.LastOrDefault();
        list.Remove(this);
        PassOn(before, list);
    }

    internal static void Reset() => Dictionary.Clear();

    private static void PassOn(OrderEvent? before, List<OrderEvent> list)
    {
        OrderEvent? now = list.LastOrDefault();
        if (now == before) return;
        if (before.Alive()) before.OnReleaseOrder();
        now?.OnTopOrder();
    }
}
