/*
 * Checks that among enabled OrderEvents of the same exact class only the one with the highest
 * order is in force, with each gain and loss recorded in calls.
 */
using Brix;
using Engine;

namespace Framework.Tests.Toolkit;

public class OrderEventTests : FrameworkTest
{
    private readonly List<string> calls = [];

    private class View : OrderEvent;

    private sealed class CloseView : View;

    [Fact]
    public void Only_the_highest_order_of_a_class_is_in_force()
    {
        View first = Make<View>(1), highest = Make<View>(5);
        Make<View>(3);
        Make<CloseView>(2);
        // Order 3 arrives below 5 and changes nothing, while CloseView is ranked apart from its
        // base View and so comes on at once.
        Assert.Equal(["1 on", "1 off", "5 on", "2 on"], calls);
        Assert.True(highest.IsTop && !first.IsTop);
        Assert.Same(first, OrderEvent.Find<View>(1));
        Assert.Null(OrderEvent.Find<View>(2));

        calls.Clear();
        highest.Enabled = false;
        // Order 1 is not in force when destroyed, so it goes silently and leaves no successor to
        // 3.
        first.Object.DestroyNow();
        OrderEvent.Find<View>(3)!.Enabled = false;
        Assert.Equal(["5 off", "3 on", "3 off"], calls);
    }

    private T Make<T>(int order) where T : View, new() => new SceneObject($"View{order}").Add<T>(v =>
    {
        v.order = order;
        v.onTopOrder.Bind(() => calls.Add($"{order} on"));
        v.onReleaseOrder.Bind(() => calls.Add($"{order} off"));
    });
}
