using Engine.Backend;

namespace Engine.Tests.Interface;

public class SteadyTests : InterfaceTest
{
    [Fact]
    public void AnInterfaceAtRestMakesNoGarbage()
    {
        ((Recording)Graphics.Device).Recorded = false;
        SceneObject view = Box("View", Canvas.Object, 0, 0, 1000, 1000), list = Box("List", view, 0, 0, 1000, 0);
        view.Add<ClipArea>();
        view.Add<ScrollView>(v => v.Content = list.Rect);
        list.Add<VerticalLayout>();
        list.Add<ContentFitter>(f => f.Height = true);
        for (int i = 0; i < 100; i++)
        {
            SceneObject row = Box($"{i}", list, height: 100);
            row.Add<HorizontalLayout>();
            row.Add<Button>();
            Box("Text", row, visible: false).Add<Label>(l => l.Text = $"{i}번째 줄");
        }
        Tap(100, 100);
        Frames(30);

        long before = GC.GetAllocatedBytesForCurrentThread();
        Frames(10);

        // The recording device makes one list a frame.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 10 * 32);
    }
}
